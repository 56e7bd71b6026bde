// The hub's library: the stories that are the player's or free, and filters for how far they have been
// played.
#pragma once

#include "case/catalogue/case_library_info.h"
#include "ui/store/redraw.h"
#include "ui/store/store_case_list.h"

class LibraryInterface : public Display, public MarketPlaceModulesInterface {
public:
    void build(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override;

    // Shows the player's stories anew, also after a search.
    void redrawRefreshLibrary();
    // Shows what a search has found. The words are not shown.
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
    bool isSearched = false; // and shows what has been found
    double buttonsLeft = 0;  // where the bar's buttons begin
    Ref<Scrollbar> scrollbar;
};
