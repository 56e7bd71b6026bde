// The journal: a list of what the sleuth has learned and done, with the newest line at the top. With six
// tabs, the player chooses which kinds of entities are listed. A click on a line shows its details beside the
// list.
//
// The journal stays open when the player opens the window of an entity from it. But opening the relation
// wheel, which shows how people are related, closes the journal.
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
