// Walks through the test story by clicks, before and after a restart of the program.
#include "case/model/map/map_region_data.h"
#include "case/state/location_instance.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "script/lua_script_utility.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/services/manage_message_box.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>

namespace {

struct Walker : Play {
    using Play::Play;

    // Brings a marker or a door into view, clicks it, and waits until the map has stopped moving.
    void use(const Ref<Display>& thing) {
        const Point middle = thing->measuredInParent().middle();
        // Close everything that scripts have opened, because it could cover the marker or door.
        if (!all<MessageBox>(stage).empty()) ManageMessageBox::removeMessageBoxFromStage();
        Global::mainScreenDynamic->removeCurrentMainDisplay(true);
        GameMap::shown()->centerMapOnPoint(middle, false);
        click(find("mapContainer")->toStage(middle));
        if (options.isPhone) stage->pointerLeft();
        pass(1100);
    }
    void goTo(const std::string& location) {
        for (const auto& marker : all<LocationMarker>(stage))
            if (marker->locationID == id(location, "location")) return use(marker);
        FAIL() << location << " has no marker.";
    }
    void open(const std::string& door) {
        for (const auto& shape : all<MapRegionSprite>(stage))
            if (shape->doorDataVar->regionType == MapRegionData::DOOR_REGION &&
                shape->name == id(door, "door"))
                return use(shape);
        FAIL() << door << " is not on this map.";
    }
    void search() {
        click("main_map");
        pass(1000);
        click("sub_searchmap");
    }
    bool isAt(const std::string& location) const { return Moves::here() == id(location, "location"); }
};

void walk(const PlayOptions& options, const std::string& pictures) {
    Walker play(options);
    play.goTo("Bell Tower");
    EXPECT_TRUE(play.isAt("Bell Loft"));
    play.savePicture(pictures + "-scene");
    play.open("Ladder");
    EXPECT_TRUE(play.isAt("Chapel"));
    play.savePicture(pictures + "-town");

    play.search();
    play.pass(1000);
    play.savePicture(pictures + "-search");
    play.pass(3000);
    LocationInstance::getLocationInstanceById(play.id("Old House", "location"))->isHidden = false;
    GameMap::shown()->refreshMap();
    play.goTo("Old House");
    play.open("Cellar Door");
    EXPECT_TRUE(play.isAt("Hall"));
    play.open("Study Door");
    play.savePicture(pictures + "-house");
    const std::string panel = wordsOn(play.find("locationDisplay"));
    LuaScriptUtility::executeScript(R"(Effects.showGUIButton("main_notebook", 0, false))");
    play.pass(0);

    play.restart();
    EXPECT_FALSE(play.find("main_notebook")->isVisible());
    EXPECT_TRUE(play.isAt("Study"));
    EXPECT_EQ(wordsOn(play.find("locationDisplay")), panel);
    EXPECT_TRUE(Moves::isLit(play.id("Hall", "location")));
    EXPECT_FALSE(Moves::isLit(play.id("Cellar", "location")));
    play.open("Study Door");
    play.open("Front Door");
    EXPECT_TRUE(play.isAt("Market"));
    EXPECT_EQ(GameMap::shown()->currentMapID, play.id("Town", "map"));

    // Leave the play during a search. The search must not go on in the hub.
    play.search();
    play.leave();
    play.pass(5000);
}

} // namespace

TEST(WalkThroughAStory, WorksOnADesktop) { walk({}, "walk"); }
TEST(WalkThroughAStory, WorksOnAPhoneInGerman) {
    walk({.languageID = "2", .width = 900, .height = 500, .isPhone = true}, "walk-phone");
}

TEST(Markers, AClickJustBesideThemCountsOnlyForAFinger) {
    for (const bool isPhone : {false, true}) {
        Play play({.isPhone = isPhone});
        // On a phone, a control that is narrower than a fingertip also takes touches just beside it. At this
        // scale, the marker is narrow enough for that, but with its glow it would be too wide. So the test
        // also shows that the glow doesn't count.
        Global::mainScreenDynamic->displayGameMap(GameMap::shown()->currentMapID, 0.9, 0.9);
        play.pass(2000);
        const auto markers = all<LocationMarker>(play.stage);
        const Text market = play.id("Market", "location");
        const LocationMarker& marker = **std::ranges::find(markers, market, &LocationMarker::locationID);
        const Point edge = marker.toStage({0, marker.height() / 2});
        const auto isThereAfterClick = [&](double beside) {
            pressAndRelease(*play.stage, {edge.x + beside, edge.y});
            play.pass(0);
            return Moves::here() == market;
        };
        EXPECT_EQ(isThereAfterClick(-1), isPhone) << "only a finger hits the marker from just beside it";
        EXPECT_TRUE(isThereAfterClick(4))
            << "the second click counts, because the first has missed the marker";
    }
}
