// Goes to every place of the stories on offer, and checks that no panel or button covers a marker, a door or
// a hover spot there. Also checks that the marker of this place covers no door.
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/state/arrival.h"
#include "case/state/location_instance.h"
#include "play/map/location_marker.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/rough/tour.h"

#include <gtest/gtest.h>

namespace {

// Returns whether a click at `place` would hit `thing` if the panel or button that lies over the map weren't
// there.
bool isCoveredAt(Stage& stage, const Display& map, const Display& thing, Point place) {
    Ref<Display> cover = displayAt(stage, place);
    if (cover == &stage || map.contains(cover.get())) return false;
    while (!cover->parent->contains(&map)) cover = cover->parent;
    cover->setVisible(false);
    const bool isHit = thing.contains(displayAt(stage, place).get());
    cover->setVisible(true);
    return isHit;
}

// Fails the test for everything clickable that lies wholly in the window, but mostly under something else.
void checkThatNothingIsCovered(Play& play, const Location& place) {
    constexpr int POINTS = 8; // in each direction
    Stage& stage = *play.stage;
    const double barHeight = play.find("mainNavigation")->height();
    const Rect view{0, barHeight, stage.stageWidth, stage.stageHeight - barHeight};
    const auto map = play.find("mapContainer");
    for (const auto& thing : all<Display>(map)) {
        if (!thing->hears("click")) continue;
        const Rect box = thing->measured();
        if (!view.contains(thing->toStage({box.x, box.y})) ||
            !view.contains(thing->toStage({box.right(), box.bottom()})))
            continue;
        int covered = 0;
        for (int i = 0; i < POINTS * POINTS; ++i) {
            const double across = (i % POINTS + 0.5) / POINTS, down = (i / POINTS + 0.5) / POINTS;
            const Point point = thing->toStage({box.x + across * box.width, box.y + down * box.height});
            covered += isCoveredAt(stage, *map, *thing, point);
        }
        const auto marker = as<LocationMarker>(thing);
        EXPECT_LE(covered, POINTS * POINTS / 2)
            << (marker ? Location::getLocationNameByID(marker->locationID) : "thing " + thing->name)
            << " is covered when the sleuth is at " << place.name() << ", in a window of " << stage.stageWidth
            << " by " << stage.stageHeight;
    }
    stage.pointerLeft();
}

// Fails the test if a click on a door would hit the marker of the sleuth's own place, and start a
// conversation.
void checkThatDoorsAreFree(Play& play, const Location& place) {
    const auto map = play.find("mapContainer");
    for (const auto& marker : all<LocationMarker>(map)) {
        if (marker->locationID != place.locationID || !marker->mouseEnabled) continue;
        for (const auto& door : all<Display>(map))
            EXPECT_FALSE(DoorData::getDoorByID(door->name) && isInSight(door) &&
                         door->measuredOnStage().meets(marker->measuredOnStage()))
                << "The marker of " << place.name() << " covers " << DoorData::GetNameByID(door->name);
    }
}

} // namespace

TEST(StoriesOnOffer, NothingIsCoveredThatCanBeClicked) {
    for (const char* story : {"the-last-tram", "the-clockmakers-debt", "the-room-between-floors"})
        for (const auto& [width, height] : {std::pair{1280, 800}, std::pair{1920, 1080}}) {
            Play play(
                {.story = story, .storiesFolder = inProject("/stories"), .width = width, .height = height});
            for (const std::string menu : {"main_sleuth", "main_notebook", "main_map"})
                LuaScriptUtility::executeScript("Effects.showGUIButton(\"" + menu + "\", 0, true)");
            Tour tour(play);
            tour.makeAllKnown();
            for (const auto& location : LocationInstance::InstanceLocationDict) location->isHidden = false;
            for (const auto& location : Location::locationDictionary) {
                arriveAt(*Global::sleuthToPlayAs, location->locationID);
                play.pass(2000);
                tour.clearTheMap();
                play.pass(2000);
                checkThatNothingIsCovered(play, *location);
                checkThatDoorsAreFree(play, *location);
            }
        }
}
