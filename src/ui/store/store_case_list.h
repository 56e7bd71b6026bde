// A list of stories, divided into pages, with a search box. The store, the library and the profiles of
// authors show one.
//
//     auto list = put(*panel, make<StoreCaseList>(width, stories), x, y);
//     list->scrollWith(scrollbar);
#pragma once

#include "case/model/case.h"
#include "core/lifetime.h"
#include "ui/controls/scrollbar.h"

class StoreCaseList : public Display {
public:
    void build(double width, std::vector<Ref<Case>> stories, bool isLibraryList = false);

    // Whether the list that was built last is the one in the library. If it is, each StoreCaseListItem shows
    // the player's progress in its story.
    static inline OfRun<bool> isLibrary = false;

    // Sets the scrollbar that scrolls the list. The list then updates the scrollbar whenever another page
    // changes the list's height.
    void scrollWith(const Ref<ScrollTrack>& bar);

    // Shows a page of the list, counted from 1. If there is no such page, shows the first or the last one.
    void showPage(int number);
    void turnPage(int by) { showPage(page + by); }
    int page = 1;

private:
    void addRows(int number);
    void addPager();
    void updateScrollbar();

    double listWidth = 0;
    std::vector<Ref<Case>> stories; // sorted: the most recently played story comes first
    int rowsPerPage = 0, pageCount = 0;
    Ref<Display> panel;
    Weak<ScrollTrack> scrollbar;
};
