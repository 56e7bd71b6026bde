// What the sleuth has learned and done, the newest first, under the minute in which it happened. Six tabs
// filter the lines by kind, and the one that was clicked is shown beside the list. It lies on the overlay,
// not in the slot, so it stays open over whatever opens from it. It is laid out once and changes nothing.
#pragma once

#include "platform/display.h"

class JournalEntry;

class Journal : public Display {
public:
    void build(double width, double height);

private:
    void addTopBar();
    void addTabs();
    void selectTab(int tab);
    void addLines(int tab, const Rect& box);
    void showDetail(const Ref<JournalEntry>& entry);
    void close();

    Rect size;
    double tabsTop = 0, tabsBottom = 0;
    Ref<Display> panel, lowerHalf, detail;
    Rect detailBox;
};
