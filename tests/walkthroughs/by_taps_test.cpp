// Plays the stories on phones and on a small tablet: with one finger, without a mouse wheel, and without a
// mouse to point at things.
#include "case/model/clue.h"
#include "core/user_dellbrine_settings.h"
#include "hub/main_interface.h"
#include "script/commands.h"
#include "tests/rough/tour.h"
#include "tests/walkthroughs/player.h"

#include <gtest/gtest.h>

namespace {

PlayOptions onAPhone(const std::string& story, int width, int height, const char* languageID = "1") {
    PlayOptions options = Player::optionsFor(story, true, languageID);
    options.width = width;
    options.height = height;
    return options;
}

} // namespace

TEST(ByTaps, TheLastTramIsSolvedOnASmallPhone) {
    for (const char* languageID : {"1", "2"}) {
        Player you(onAPhone("the-last-tram", 900, 500, languageID));
        walkThroughTheLastTram(you);
    }
}

TEST(ByTaps, TheRoomBetweenFloorsIsSolvedOnASmallTablet) {
    Player you(onAPhone("the-room-between-floors", 1000, 600));
    walkThroughTheRoomBetweenFloors(you);
}

TEST(ByTaps, TheClockmakersDebtIsSolvedOnASmallPhone) {
    Player you(onAPhone("the-clockmakers-debt", 900, 500));
    walkThroughTheClockmakersDebt(you);
}

// Opens the screens that no walkthrough opens, with everything that a story can show there.
TEST(ByTaps, EveryScreenOfAPlayIsFitForAFinger) {
    const std::vector<const char*> ways[] = {
        {"main_sleuth", "sub_information"},
        {"main_sleuth", "sub_journal"},
        {"main_sleuth", "sub_briefing"},
        {"main_sleuth", "sub_inventory", "sub_groundBin"},
        {"main_notebook", "sub_people"},
        {"main_notebook", "sub_timeline"},
        {"main_notebook", "sub_clues", "listChoice"},
        {"main_notebook", "sub_notes"},
        {"main_notebook", "sub_topic"},
        {"main_map", "sub_parentMap"},
        {"main_map", "sub_locationDirectory"},
        {"notification"},
        {"setting"},
    };
    Player you(onAPhone("the-clockmakers-debt", 900, 500));
    you.begin();
    you.tap("goToMapButton");
    Tour tour(you);
    tour.makeAllKnown();
    for (const auto& way : ways) {
        for (const char* button : way) you.tap(button);
        you.picture("screen-" + std::string(way[way.size() > 1]));
        tour.clearTheMap();
    }
}

// Tutorials explain how to use the game. A player who has to turn a page first, without knowing how, would
// give up.
TEST(ByTaps, EachTutorialFitsOnOnePageEvenInLargeLetters) {
    const std::pair<const char*, const char*> storiesAndLanguages[] = {
        {"the-last-tram", "1"}, {"the-last-tram", "2"}, {"the-room-between-floors", "1"}};
    for (const auto& [story, languageID] : storiesAndLanguages) {
        Player you(Player::optionsFor(story, true, languageID));
        you.begin();
        // The introductions of these stories explain how to play, and many players press Start without
        // turning a page.
        you.savePicture("introduction");
        EXPECT_FALSE(you.find("rightTipSprite")) << story << " " << languageID;
        Global::currentUserSettings->largeText = 1;
        you.tap("goToMapButton");
        Tour tour(you);
        int lessons = 0;
        for (const auto& clue : Clue::clueDictionary) {
            const std::string name = clue->internalName.str();
            if (!name.starts_with("How to ") && name != "Three Knots") continue;
            LuaScriptUtility::displayTutorial(clue->id, name == "How to Look" ? "small" : "medium");
            EXPECT_TRUE(you.find("tutorialPanel")) << name;
            EXPECT_FALSE(you.find("rightTipSprite")) << name;
            tour.clearTheMap();
            ++lessons;
        }
        EXPECT_GT(lessons, 0);
    }
}
