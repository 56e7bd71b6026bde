// The window in which the player tells others about a story: on the share page of one of three sites, or by
// copying a link.
#pragma once

#include "case/model/case.h"
#include "ui/store/store_window.h"

class ShareScreen : public StoreWindow {
public:
    void build(const Ref<Case>& story);

private:
    void addRow(const Text& label, const char* picture, const Callback& onClick);
    void openSharePage(Text (*addressFor)(const Case&));
    void copyToClipboard();

    Ref<Case> thisCase;
    double nextRow = 0;
};
