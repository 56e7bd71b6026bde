// Lets an author or a reviewer choose which revision of a story to play.
#pragma once

#include "case/model/case.h"
#include "ui/store/store_window.h"

class CaseVersionDisplay : public StoreWindow {
public:
    // The base story first, then from the newest down.
    static std::vector<Ref<Case>> revisionsOf(const Case& story);

    // One of the two comes, when the chooser is gone. The second gets the revision.
    void build(const Case& story, const Callback& overlayClick, const Callback& versionClick);

private:
    void picked(const Callback& versionClick, const Ref<Case>& revision);
};
