// The hub's store: the featured stories, the one in the spotlight, and below them the list of all.
#pragma once

#include "case/model/current_case.h"
#include "ui/controls/scrollbar.h"
#include "ui/store/redraw.h"

class StoreInterface : public Display, public MarketPlaceModulesInterface {
public:
    // For those at its top, so that they are on their way before it is built.
    static void askForCovers();

    void build(double width, double height) { MarketPlaceModuleResize(width, height); }
    void MarketPlaceModuleResize(double width, double height) override;
    void createInterface(bool filtered = false);

    // Shows what a search has found in place of all stories.
    void getCustomCasesAndRedraw(const std::vector<Ref<Case>>& cases, const Text& searchedText);
    void revertFilteredResults();

    // Leaves the hub for a story's play. Without one only the loading screen is left.
    static void goToMainGame(const Ref<CurrentCase>& story = {});

    std::vector<Ref<Case>> caseArray; // what the list shows

private:
    void getCases();
    void scrollToList();
    void addFeaturedPanel(const Rect& box);
    void addSpotlightPanel(const Rect& box);
    void addStoriesBar(const Rect& box, bool filtered);

    double sizeWidth = 0, sizeHeight = 0;
    Text lastSearchedText; // while the list shows what has been found
    Ref<Display> drawing;
    Ref<Scrollbar> scrollbar;
    double listTop = 0;
};
