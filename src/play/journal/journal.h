// The journal: what the sleuth has learned and done, the newest first, under the minute in which it happened.
// Six tabs filter the lines by kind. A click on a line shows its details beside the list.
//
// The journal lies on the overlay, not in the slot, so it stays open when the player opens the window of an
// entity from it. Reading it changes nothing in the play.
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
