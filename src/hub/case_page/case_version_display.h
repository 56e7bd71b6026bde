// The window in which authors, reviewers and others with such a right choose which revision of a story to
// play.
#pragma once

#include "case/model/case.h"
#include "ui/store/store_window.h"

class CaseVersionDisplay : public StoreWindow {
public:
    // Returns the story's revisions: the base story first, then from the newest to the oldest.
    static std::vector<Ref<Case>> revisionsOf(const Case& story);

    // When the player has chosen a revision, `versionClick` runs and gets it. When the player closes the
    // window without a choice, `overlayClick` runs. The window is already gone then.
    void build(const Case& story, const Callback& overlayClick, const Callback& versionClick);

private:
    void picked(const Callback& versionClick, const Ref<Case>& revision);
};
