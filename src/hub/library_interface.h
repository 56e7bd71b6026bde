// The hub's library: the free stories, and those to which the player has a right, for example after buying
// them. The player can filter them by how far they have been played.
#pragma once

#include "case/catalogue/case_library_info.h"
#include "ui/store/redraw.h"
#include "ui/store/store_case_list.h"

class LibraryInterface : public Display, public MarketPlaceModulesInterface {
public:
    void build(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override;

    // Shows all stories of the library again. This ends a search or a filter.
    void redrawRefreshLibrary();
    // Shows the stories that a search has found. The library ignores `searchedText`: the parameter is only
    // there so that a search can call this function in the same way as the store's function of this name.
    void getCustomCasesAndRedraw(const std::vector<Ref<Case>>& cases, const Text& searchedText);

private:
    void getCases();
    void createInterface();
    void addFilterBar(double width);
    Ref<Display> addBarButton(const Text& name, double width, const Callback& clicked);
    void markBarButton(const Text& name);
    void showFilter(int filter);
    void showTip(int filter);
    void hideTip();
    void addNotice(double width);
    void showList(const std::vector<Ref<Case>>& cases);

    double sizeWidth = 0, sizeHeight = 0;
    std::vector<Ref<Case>> stories;
    Ref<Display> drawing, bar, tip;
    Ref<StoreCaseList> list;
    std::optional<int> filterShown;
    bool isSearched = false; // the list shows what a search has found
    double buttonsLeft = 0;  // the left edge of the buttons in the bar
    Ref<Scrollbar> scrollbar;
};
