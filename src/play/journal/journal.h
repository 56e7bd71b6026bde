// What the sleuth has learned and done, the newest first, under the minute in which it happened. Six tabs
// filter the lines by kind, and the one that was clicked is shown beside the list. It lies on the overlay,
// not in the slot, so it stays open over whatever opens from it. It changes nothing in the play.
#pragma once

#include "case/state/journal_entry.h"
#include "platform/display.h"

class Journal : public Display {
public:
    void build();

private:
    void resized();
    void createInterface();
    void addTopBar();
    void addTabs();
    void selectTab(int tab);
    void addLines(int tab, const Rect& box);
    void showDetail(const Ref<JournalEntry>& entry);
    void close();

    int selectedTab = 0;
    Ref<JournalEntry> selectedEntry;

    Rect size;
    double tabsTop = 0, tabsBottom = 0;
    Ref<Display> panel, lowerHalf, detail;
    Rect detailBox;
};
