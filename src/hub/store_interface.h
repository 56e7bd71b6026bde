// The hub's store: the featured stories, the story in the spotlight, and below them a list of all stories.
#pragma once

#include "case/model/current_case.h"
#include "ui/controls/scrollbar.h"
#include "ui/store/redraw.h"

class StoreInterface : public Display, public MarketPlaceModulesInterface {
public:
    // Starts to load the covers at the top of the store, while the hub itself is still loading.
    static void askForCovers();

    void build(double width, double height) { MarketPlaceModuleResize(width, height); }
    void MarketPlaceModuleResize(double width, double height) override;
    void createInterface(bool filtered = false);

    // `getCustomCasesAndRedraw` shows the stories that a search has found, and `revertFilteredResults` shows
    // all stories again.
    void getCustomCasesAndRedraw(const std::vector<Ref<Case>>& cases, const Text& searchedText);
    void revertFilteredResults();

    // Leaves the hub, shows the loading screen, and starts the story's play. Only tests leave out the story.
    // In that case, the loading screen stays, and no play starts.
    static void goToMainGame(const Ref<CurrentCase>& story = {});

    std::vector<Ref<Case>> caseArray; // the stories in the list

private:
    void getCases();
    void scrollToList();
    void addFeaturedPanel(const Rect& box);
    void addSpotlightPanel(const Rect& box);
    void addStoriesBar(const Rect& box, bool filtered);

    double sizeWidth = 0, sizeHeight = 0;
    Text lastSearchedText; // the words of the search whose results are shown; unset if all stories are shown
    Ref<Display> drawing;
    Ref<Scrollbar> scrollbar;
    double listTop = 0;
};
