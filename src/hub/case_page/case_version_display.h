// The window in which the player chooses which revision of a story to play. Only tests open it: it needs a
// special right, such as that of an author or administrator, and the server gives such rights to nobody.
#pragma once

#include "case/model/case.h"
#include "ui/store/store_window.h"

class CaseVersionDisplay : public StoreWindow {
public:
    // Returns the story's revisions: first the base story, which has the number 0, then the others from the
    // newest to the oldest.
    static std::vector<Ref<Case>> revisionsOf(const Case& story);

    // Runs `versionClick` with the revision that the player chooses, or `overlayClick` if the player closes
    // the window without a choice. The window has already left the stage by then.
    void build(const Case& story, const Callback& overlayClick, const Callback& versionClick);

private:
    void picked(const Callback& versionClick, const Ref<Case>& revision);
};
