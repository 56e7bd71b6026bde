// A list of stories, a page at a time, with the box that searches them.
#pragma once

#include "case/model/case.h"
#include "core/lifetime.h"
#include "ui/controls/scrollbar.h"

class StoreCaseList : public Display {
public:
    void build(double width, std::vector<Ref<Case>> stories, bool isLibraryList = false);

    // What the list built last is. Rows show how far the player is while it is a library's.
    static inline OfRun<bool> isLibrary = false;

    // The bar that scrolls it follows its height, also when a page is turned.
    void scrollWith(const Ref<ScrollTrack>& bar);

    // The nearest that there is.
    void showPage(int number);
    void turnPage(int by) { showPage(page + by); }
    int page = 1;

private:
    void addRows(int number);
    void addPager();
    void fitScrollbar();

    double listWidth = 0;
    std::vector<Ref<Case>> stories; // as they are listed
    int rowsPerPage = 0, pageCount = 0;
    Ref<Display> panel;
    Weak<ScrollTrack> scrollbar;
};
