// A case screen over the map of a small town, for tests. The server accepts saves of the sleuth, locations,
// journal lines, flags and maps, but sends no records back.
//
//     Town town;
//     town.standAt("11");                   // the sleuth is at the quay
//     town.click(town.onMarker(Town::INN)); // and goes to the inn
//
// Map 1 is the town. The quay 11, the inn 12 and the yard 13 are in neighbourhood 1, the chapel 14 is in
// none. The gate 15 is the entrance to the hall of the house.
//
// Map 2 is the house. Rooms where the sleuth hasn't been are dark. The player can also open this map with a
// click on the house on the town's map:
//
//     hall 21 <-door 31-> study 22 -door 32-> attic 23
//
// The hover spot 41, a clock, is in the hall.
#pragma once

#include "core/global.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "tests/play/map/places.h"
#include "tests/support/theme.h"

#include <gtest/gtest.h>

class Town : public Themed, public Places {
public:
    static constexpr Point QUAY{1000, 800}, INN{1200, 700}, CHAPEL{800, 650}, GATE{1300, 950},
        HOUSE{600, 875}, FIELD{600, 600};
    static constexpr Point STUDY_DOOR{200, 100}, ATTIC_DOOR{400, 100}, CLOCK{60, 60};
    static constexpr auto SLEUTH_SAVE = "updateSaveGame", LOCATION_SAVE = "locationInstanceUpdate",
                          JOURNAL_LINE = "newJournalEntry";

    explicit Town(int width = 1280, int height = 800) : Themed(width, height) {
        for (const auto& [call, echo] : {std::pair(SLEUTH_SAVE, "none"),
                                         {LOCATION_SAVE, "locationInstanceArray"},
                                         {JOURNAL_LINE, "journalEntriesArray"},
                                         {ScriptFlagInstance::kind.systemCall, "userScriptFlagInstances"},
                                         {MapInstance::kind.systemCall, "userMapInstances"}})
            server.answerWith(call, {{"result", "1"}, {echo, "[]"}});
        addMap("1", "Saltmarsh", 2048, 1536);
        addNeighbourhood("1", "The harbour", "1", cornersOf({900, 600, 500, 450}));
        addLocation("11", "The quay", "1", QUAY)->cityNeighbourhoodID = "1";
        addLocation("12", "The Drowned Man", "1", INN)->cityNeighbourhoodID = "1";
        addLocation("13", "The yard", "1", {1100, 950})->cityNeighbourhoodID = "1";
        addLocation("14", "The chapel", "1", CHAPEL);
        addGate();
        addHouse();
        trail = addFlag("1", 0);
    }
    ~Town() {
        pass(0);
        stage->removeChildren();
    }

    // Puts the sleuth at a location, and opens the case screen there.
    void standAt(const Text& locationID) {
        sleuth->locationId = locationID;
        stateOf(locationID).sleuthVisited = true;
        stage->removeChildren();
        stage->addChild(Global::mainScreenDynamic = make<MainScreenDynamic>());
        screen().displayGameMap();
    }

    static MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }
    static GameMap& map() { return *GameMap::shown(); }
    Display& container() const { return *find("mapContainer"); }
    Ref<LocationMarker> marker(const Text& locationID) const {
        for (const auto& each : all<LocationMarker>(stage))
            if (each->locationID == locationID && each->isVisible()) return each;
        return {};
    }
    // Return where a point of the map's picture is on the stage. `onMarker` is for clicks on a location's
    // marker, which is usually above and to the right of the location's own point.
    Point onStage(Point onMap) const { return container().toStage(onMap); }
    Point onMarker(Point onMap) const { return onStage({onMap.x + 4, onMap.y - 4}); }
    // Returns the point of the map's picture that is in the middle of the view.
    Point inMiddleOfView() const {
        const Point middle = container().fromStage({stage->stageWidth / 2, (stage->stageHeight + 64) / 2});
        return {std::round(middle.x), std::round(middle.y)};
    }

    // Adds a script that appends a digit to the flag `trail`, and then does `more`.
    void leaveTrail(int kind, const Text& id, int hook, int digit, const Text& more = "") {
        addScript(kind, id, hook,
                  "Effects.setFlag(1, Effects.getFlag(1) * 10 + " + textOf(digit) + ") " + more);
    }
    // Returns the values of `key` in all requests of a call, with blanks between them.
    std::string sent(const char* call, const char* key) {
        pass(0);
        std::string values;
        for (auto& request : server.requests(call)) values += (values.empty() ? "" : " ") + request[key];
        return values;
    }

    Ref<ScriptFlagInstance> trail;

private:
    void addGate() {
        addLocation("15", "The gate", "1", GATE)->isNestedLocation = true;
        auto gate = make<NestedLocation>();
        gate->locationID = "15";
        gate->startLocationID = "21";
        gate->width = 80, gate->height = 50;
        gate->fillColour = 0x7A3B2E, gate->borderThickness = 2, gate->roundedCornerDiameter = 12;
        NestedLocation::nestedLocationDict.add("15", gate);
    }
    void addHouse() {
        auto house = addMap("2", "Marsh House", 600, 400);
        house->isDarkMap = true, house->parentMapID = "1";
        house->mapLeftRelativeToParent = 500, house->mapTopRelativeToParent = 800;
        house->widthRelToParent = 200, house->heightRelToParent = 150;
        addRoom("21", "The hall", "2", {0, 0, 200, 400});
        addRoom("22", "The study", "2", {200, 0, 200, 400});
        addRoom("23", "The attic", "2", {400, 0, 200, 400});
        addDoor("31", "21", "22", {185, 70, 30, 60});
        addDoor("32", "22", "23", {385, 70, 30, 60})->isOneWayDoor = true;
        addSpot("41", "21", {40, 40, 40, 40});
    }
};

inline std::ostream& operator<<(std::ostream& out, Point point) { return out << point.x << ", " << point.y; }
