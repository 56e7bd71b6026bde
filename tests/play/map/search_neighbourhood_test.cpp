/*
 * Runs searches of a neighbourhood in the small test town and checks how they end, what interrupts
 * them and whether their text fits. `searchAt` installs the scripts, opens the case screen and
 * then starts the search. Scripts append digits to the flag `trail`, so its value shows which ones
 * ran, how often and in what order.
 */
#include "play/map/search_neighbourhood.h"
#include "play/menus/main_overlay_dynamic.h"
#include "tests/play/map/town.h"

namespace {

struct SearchTown : Town {
    using Town::Town;
    // Searches the neighbourhood of a location. The neighbourhood's search script adds the digit 1 to `trail`
    // and then runs `script`. If `script` is null, the neighbourhood has no search script. The story's hook
    // for the end of a search adds the digit 2.
    void searchAt(const Text& locationID, const char* script) {
        // Scripts are added before the screen opens, and the screen must exist before the search
        // can be put on its overlay.
        if (script) leaveTrail(TextEntity::NEIGHBOURHOOD, "1", InGameScript::NEIGHBOURHOOD_SEARCH, 1, script);
        leaveTrail(TextEntity::STORY, STORY, CASE_POSTSEARCH, 2);
        standAt(locationID);
        screen().addNewSubDisplayToOverlay(make<SearchNeighbourhood>());
    }
};

// Gives the TEST_F tests a fresh town of the default size. Tests that need several towns or
// another size make their own.
struct NeighbourhoodSearch : testing::Test, SearchTown {};

} // namespace

// A trail of 12 means that the search script ran (0 * 10 + 1), and then the hook for the end (1 *
// 10 + 2). With 2, only the hook ran. The chapel 14 is in no neighbourhood, so its search shows no
// progress and doesn't run the script.
TEST(NeighbourhoodSearches, EndWithTheirScriptOrWithABoxIfNothingWasFound) {
    const struct {
        const char *location, *script;
        int trail;
    } cases[] = {{"11", nullptr, 2},
                 {"11", "", 1},
                 {"11", "Effects.nothingFoundInNeighbourhood()", 12},
                 {"14", "", 2}};
    for (const auto& [location, script, trail] : cases) {
        SearchTown town;
        town.searchAt(location, script);
        // One step before the end at 3600, neither script may have run.
        town.pass(3599);
        EXPECT_EQ(town.trail->currentvalue, 0);
        // `location` is a C string, so it is compared as a Text; two bare pointers would compare
        // addresses.
        EXPECT_EQ(bool(town.find("progress")), location == Text("11"));
        town.pass(1);
        EXPECT_FALSE(town.find("progress"));
        if (town.find("okayButton")) town.click("okayButton");
        EXPECT_EQ(town.trail->currentvalue, trail);
        EXPECT_EQ(town.screen().subDisplays().empty(), trail != 1);
        EXPECT_FALSE(Switches::search.continueAfterScript);
        // The map must take clicks again after each kind of ending.
        town.click(town.onMarker(Town::INN));
        EXPECT_EQ(town.sleuth->locationId, "12");
    }
}

TEST_F(NeighbourhoodSearch, ResizingNeitherStopsTheProgressDisplayNorSearchesAgain) {
    searchAt("11", "");
    click(onMarker(CHAPEL));
    EXPECT_EQ(sleuth->locationId, "11");
    // The lit square moves once per 300 and turns round at 4 and at 0. These eleven steps reach
    // 3300, and the next pass completes the search at 3600.
    for (int square : {1, 2, 3, 4, 3, 2, 1, 0, 1, 2, 3}) {
        pass(300);
        screen().resize();
        EXPECT_EQ(find("litSquare")->x(), 30 * square);
    }
    pass(300);
    screen().resize();
    pass(8000);
    // A second search would have made this 11.
    EXPECT_EQ(trail->currentvalue, 1);
}

TEST_F(NeighbourhoodSearch, GoesOnWithoutItsBoxButNotWithoutTheCaseScreen) {
    searchAt("11", "Effects.nothingFoundInNeighbourhood()");
    screen().removeSubDisplayOfOverlay();
    pass(4000);
    EXPECT_EQ(trail->currentvalue, 1);
    EXPECT_FALSE(find("okayButton"));

    screen().addNewSubDisplayToOverlay(make<SearchNeighbourhood>());
    // This time the whole case screen goes, so the new search must not run its script, and the
    // trail stays 1.
    stage->removeChildren();
    pass(4000);
    EXPECT_EQ(trail->currentvalue, 1);
}

TEST_F(NeighbourhoodSearch, TheOkayButtonEndsTheSolveResultMode) {
    // Outside a neighbourhood the box with the button is there at once, so no time has to pass.
    searchAt("14", nullptr);
    screen().solveScreenCaseResultModeInitalize();
    click("okayButton");
    EXPECT_FALSE(screen().isInSolveResultMode());
    EXPECT_TRUE(screen().mainOverlay->areButtonsEnabled());
}

TEST(SearchGallery, TheTextFitsIntoTheBox) {
    for (const auto& [width, height, size] : {std::tuple(1280, 800, ""), {900, 500, "-small"}}) {
        SearchTown town(width, height);
        town.searchAt("11", nullptr);
        // The first round measures the progress text. Its pass then ends the search, and without a
        // script the box with the button follows for the second round.
        for (const char* foot : {"progress", "okayButton"}) {
            town.savePicture(std::string("search-") + foot + size);
            EXPECT_LT(town.find(foot)->measuredInParent().bottom(), town.find(foot)->parent->height() - 8);
            town.pass(3600);
        }
    }
}
