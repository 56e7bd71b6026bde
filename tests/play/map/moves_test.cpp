// Tests of moving the sleuth, by clicks on markers and doors or by scripts.
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/solve/solve_screen2.h"
#include "tests/play/map/town.h"

namespace {

// A move to test, and what the test expects after it.
//
// Each script that runs during the move appends its own digit to the flag `trail`: the map's script 1, the
// neighbourhood's 2, the door's 3, the story's 4, and the destination's 5. The script with the digit `script`
// also runs the command `more`. If `script` is 0, no script does.
//
// The test expects these values after the move:
// - `trail`: the value of the flag, for example 124 if the scripts 1, 2 and 4 have run in this order
// - `location`: the id of the location where the sleuth is
// - `sleuthSaves`: the location ids that the game has sent to the server to save where the sleuth is
// - `locationSaves`: the ids of the locations that the game has saved
// - `journal`: the ids of the locations for which the game has added a line to the journal
//
// Each of the last three is "" if there is no id. If there are two, it is for example "23 21".
struct MoveCase {
    const char* description;
    int script;
    const char* more;
    int trail;
    const char *location, *sleuthSaves, *locationSaves, *journal;
};

struct Walk : Town {
    void addScripts(const MoveCase& each, const Text& mapID, const Text& destination) {
        const std::tuple<int, Text, int> scripts[] = {
            {TextEntity::MAP, mapID, InGameScript::MAP_MOVE},
            {TextEntity::NEIGHBOURHOOD, "1", InGameScript::NEIGHBOURHOOD_MOVE},
            {TextEntity::ROOMDOOR, "31", InGameScript::ROOMDOOR_DEFAULT},
            {TextEntity::STORY, STORY, CASE_MOVE},
            {TextEntity::LOCATION, destination, InGameScript::LOCATION_DEFAULT}};
        int digit = 0;
        for (const auto& [kind, id, hook] : scripts) {
            ++digit;
            leaveTrail(kind, id, hook, digit, digit == each.script ? each.more : "");
        }
    }
    void check(const MoveCase& each) {
        SCOPED_TRACE(each.description);
        EXPECT_EQ(trail->currentvalue, each.trail);
        EXPECT_EQ(sleuth->locationId, each.location);
        EXPECT_EQ(sent(SLEUTH_SAVE, "sleuthLocationID"), each.sleuthSaves);
        EXPECT_EQ(sent(LOCATION_SAVE, "locationID"), each.locationSaves);
        EXPECT_EQ(sent(JOURNAL_LINE, "entityID"), each.journal);
    }
};

struct Move : testing::Test, Walk {};

constexpr auto STOP = "Effects.stopSleuthMovement()", REDRAW = "Effects.showMap(2)";

} // namespace

TEST(Moves, AClickOnAMarkerRunsTheScriptsThatCanStopTheMove) {
    const MoveCase cases[] = {
        {"no script stops the move", 0, "", 1245, "12", "12", "12", "12"},
        {"the map's script stops the move", 1, STOP, 1, "11", "", "", ""},
        {"the neighbourhood's script stops the move", 2, STOP, 12, "11", "", "", ""},
        {"the story's script stops the move", 4, STOP, 124, "11", "", "", ""},
        {"the destination's script comes too late to stop the move", 5, STOP, 1245, "12", "12", "12", "12"},
        {"the story's script redraws the map", 4, REDRAW, 1245, "12", "12", "12", "12"},
    };
    for (const MoveCase& each : cases) {
        Walk town;
        town.addScripts(each, "1", "12");
        town.standAt("11");
        town.click(town.onMarker(Town::INN));
        town.check(each);
        EXPECT_EQ(Switches::move.stopSleuthMovement, each.more == STOP);
        EXPECT_EQ(Global::PrevLocationID + Global::PrevNeighbourhoodID + Global::NextLocationID, "11112");
    }
}

TEST(Moves, AClickOnADoorRunsTheScriptsThatCanStopTheMove) {
    const MoveCase cases[] = {
        {"no script stops the move", 0, "", 12345, "22", "22", "22", ""},
        {"the map's script stops the move", 1, STOP, 134, "21", "21", "", ""},
        {"the neighbourhood's script locks the door", 2, "Effects.setFlag(2, 0)", 1234, "21", "21", "", ""},
        {"the story's script stops the move", 4, STOP, 1234, "21", "21", "", ""},
        {"the destination's script stops the move", 5, STOP, 12345, "21", "", "", ""},
        {"the door's script redraws the map", 3, REDRAW, 12345, "22", "22", "22", ""},
    };
    for (const MoveCase& each : cases) {
        Walk town;
        Location::getLocationByID("21")->cityNeighbourhoodID = "1";
        DoorData::getDoorByID("31")->useableFlagID = town.addFlag("2", 1)->scriptflagid;
        town.addScripts(each, "2", "22");
        town.standAt("21");
        town.click(town.onStage(Town::STUDY_DOOR));
        town.check(each);
        EXPECT_FALSE(Switches::move.stopSleuthMovement);
    }
}

TEST_F(Move, AFirstVisitIsSavedButStayingIsNot) {
    standAt("11");
    click(onMarker(QUAY));
    click(onMarker(INN));
    check({"", 0, "", 0, "12", "12", "12", "12"});
    EXPECT_EQ(sent(LOCATION_SAVE, "sleuthVisited") + sent(LOCATION_SAVE, "lastSleuthVisitedID"), "15");
    EXPECT_GT(find("playerSprite")->x(), INN.x);
}

TEST_F(Move, AnEntranceLeadsOnToTheLocationInside) {
    leaveTrail(TextEntity::LOCATION, "15", InGameScript::LOCATION_DEFAULT, 5);
    leaveTrail(TextEntity::LOCATION, "21", InGameScript::LOCATION_DEFAULT, 6);
    standAt("11");
    click(onStage(GATE));
    pass(0);
    EXPECT_EQ(trail->currentvalue, 56);
    EXPECT_EQ(map().currentMapID, "2");
    EXPECT_EQ(inMiddleOfView(), (Point{66, 200}));
    EXPECT_EQ(sent(SLEUTH_SAVE, "sleuthLocationID"), "21");
    // Saves of different locations can arrive in any order.
    const auto saves = sent(LOCATION_SAVE, "locationID");
    EXPECT_TRUE(saves == "15 21" || saves == "21 15") << saves;
}

TEST_F(Move, AnEntrancesScriptCanKeepTheSleuthOutside) {
    addScript(TextEntity::LOCATION, "15", InGameScript::LOCATION_DEFAULT, STOP);
    standAt("11");
    click(onStage(GATE));
    pass(0);
    check({"", 0, "", 0, "15", "15", "15", "15"});
}

TEST_F(Move, ADoorLeadsBackUnlessItIsOneWay) {
    standAt("23");
    click(onStage({410, 100}));
    check({"", 0, "", 0, "23", "23", "", ""});

    standAt("22");
    stateOf("21").sleuthVisited = true;
    click(onStage(STUDY_DOOR));
    check({"", 0, "", 0, "21", "23 21", "21", ""});
    EXPECT_EQ(Global::PrevLocationID + Global::NextLocationID, "2221");
    pass(1100);
    EXPECT_EQ(inMiddleOfView(), (Point{66, 200}));
}

TEST_F(Move, ADoubleClickMovesTheSleuthOnlyOnce) {
    // Make the house a fixed view, so that the map doesn't move and the door stays under the pointer.
    MapData::getMapDictionary("2")->isPointOfView = "1";
    leaveTrail(TextEntity::ROOMHOVER, "41", InGameScript::ROOMHOVER_DEFAULT, 1);
    standAt("21");
    doubleClick(onStage(CLOCK));
    doubleClick(onStage(STUDY_DOOR));
    EXPECT_EQ(sleuth->locationId, "22");

    leaveTrail(TextEntity::STORY, STORY, CASE_MOVE, 2, STOP);
    standAt("11");
    doubleClick(onMarker(INN));
    EXPECT_EQ(trail->currentvalue, 12);
}

TEST_F(Move, ASecondClickCountsIfTheFirstHasMissed) {
    standAt("11");
    const Rect inn = marker("12")->measured();
    const Point edge = marker("12")->toStage({inn.x, inn.y + inn.height / 2});
    click({edge.x - 2, edge.y});
    pressAndRelease(*stage, {edge.x + 2, edge.y});
    EXPECT_EQ(sleuth->locationId, "12");

    addSpot("42", "21", {140, 70, 45, 60}); // beside the door; does nothing while the sleuth is in the study
    standAt("22");
    click(onStage({183, 100}));
    pressAndRelease(*stage, onStage({187, 100}));
    EXPECT_EQ(sleuth->locationId, "21");

    // Add a second door beside the first. A click on it does nothing while the sleuth is in the hall.
    addDoor("33", "22", "23", {215, 70, 45, 60})->visibleFlagID = addFlag("2", 1)->scriptflagid;
    standAt("21");
    click(onStage({217, 100}));
    pressAndRelease(*stage, onStage({213, 100}));
    EXPECT_EQ(sleuth->locationId, "22");

    // The marker of the pump touches the inn's.
    addLocation("16", "The pump", "1", {INN.x + std::round(inn.width), INN.y});
    standAt("16");
    const Point between = marker("16")->toStage({0, inn.height / 2});
    click({between.x + 3, between.y});
    pressAndRelease(*stage, {between.x - 3, between.y});
    EXPECT_EQ(sleuth->locationId, "12");
}

TEST_F(Move, ADoorToAnotherMapOpensThatMapUnlessTheSleuthIsElsewhere) {
    addDoor("33", "21", "11", {20, 300, 60, 30})->visibleFlagID = addFlag("2", 1)->scriptflagid;
    stateOf("21").sleuthVisited = true;
    standAt("22");
    click(onStage({50, 315}));
    check({"", 0, "", 0, "22", "", "", ""});
    standAt("21");
    click(onStage({50, 315}));
    EXPECT_EQ(map().currentMapID, "1");
    EXPECT_EQ(inMiddleOfView(), QUAY);

    // The sleuth is outside now, and the player looks at the house again. A click on the door then only shows
    // the map where the sleuth is.
    for (bool isOneWay : {false, true}) {
        DoorData::getDoorByID("33")->isOneWayDoor = isOneWay;
        screen().displayGameMap("2");
        click(onStage({50, 315}));
        EXPECT_EQ(map().currentMapID, "1");
        EXPECT_EQ(sleuth->locationId, "11");
    }
}

TEST_F(Move, WhatAScriptRevealsAppearsEvenIfTheScriptStopsTheMove) {
    stateOf("14").isHidden = true;
    addScript(TextEntity::STORY, STORY, CASE_MOVE, "Effects.unhideLocation(14) Effects.stopSleuthMovement()");
    standAt("11");
    EXPECT_FALSE(marker("14"));
    click(onMarker(INN));
    EXPECT_EQ(sleuth->locationId, "11");
    EXPECT_TRUE(marker("14"));
}

TEST_F(Move, TheSleuthsLocationIsAlwaysVisibleAndCanBeLeft) {
    // The hall and the study are hidden, but each is visible while the sleuth is there.
    standAt("21");
    stateOf("21").isHidden = stateOf("22").isHidden = true;
    map().refreshMap();
    EXPECT_TRUE(marker("21"));
    click(onStage(STUDY_DOOR));
    pass(1100);
    EXPECT_EQ(sleuth->locationId, "22");
    EXPECT_TRUE(find("playerSprite"));
    EXPECT_TRUE(marker("22"));
    click(onStage(ATTIC_DOOR));
    EXPECT_EQ(sleuth->locationId, "23");
    EXPECT_FALSE(marker("22"));
    EXPECT_EQ(stateOf("22").isHidden, 1);

    standAt("15");
    EXPECT_TRUE(find("playerSprite"));
    savePicture("sleuth-at-entrance");
    click(onStage(GATE));
    EXPECT_EQ(sleuth->locationId, "21");

    // The inn's script comes too late to stop the move to the inn.
    leaveTrail(TextEntity::LOCATION, "12", InGameScript::LOCATION_DEFAULT, 5, STOP);
    standAt("11");
    click(onMarker(INN));
    stateOf("12").sleuthVisited = false;
    EXPECT_TRUE(Moves::isLit("12"));
    click(onMarker(QUAY));
    EXPECT_EQ(sleuth->locationId, "11") << "a script stops only one move";
}

TEST(Moves, AScriptCanMoveTheSleuthToAnyLocation) {
    const struct {
        const char *from, *to, *end, *map;
    } moves[] = {{"11", "12", "12", "1"}, {"11", "23", "23", "2"}, {"22", "11", "11", "1"},
                 {"11", "15", "21", "2"}, {"23", "15", "21", "2"}, {"15", "15", "21", "2"}};
    for (const char* onMove : {"", "local waits = true", STOP}) {
        Town town;
        if (*onMove) addScript(TextEntity::STORY, Town::STORY, CASE_MOVE, onMove);
        for (const auto& [from, to, end, mapID] : moves) {
            SCOPED_TRACE(testing::Message() << from << " to " << to << " " << onMove);
            town.standAt(from);
            Town::stateOf(end).sleuthVisited = false;
            LuaScriptUtility::runFromStringScript("Effects.movePlayer(" + Text(to) + ")", TextEntity::STORY,
                                                  Town::STORY);
            town.pass(1100);
            EXPECT_EQ(town.sleuth->locationId, end);
            EXPECT_EQ(Town::stateOf(end).sleuthVisited, 1);
            EXPECT_EQ(Town::map().currentMapID, mapID);
            EXPECT_EQ(town.inMiddleOfView(), *Moves::pointOf(end));
            EXPECT_EQ(town.server.requests(Town::SLEUTH_SAVE).back()["sleuthLocationID"], end);
        }
    }
}

TEST(Moves, TheLatestOfSeveralMovesCounts) {
    const struct {
        int kind, hook;
        const char *id, *from;
        Point click;
        const char *script, *end;
    } traps[] = {
        {TextEntity::LOCATION, InGameScript::LOCATION_DEFAULT, "12", "11", Town::INN, "movePlayer(13)", "13"},
        {TextEntity::STORY, CASE_MOVE, Town::STORY, "11", Town::INN, "movePlayer(13)", "13"},
        {TextEntity::STORY, CASE_MOVE, Town::STORY, "11", Town::INN, "movePlayer(11)", "11"},
        {TextEntity::MAP, InGameScript::MAP_MOVE, "1", "11", Town::INN, "movePlayer(23)", "23"},
        {TextEntity::LOCATION, InGameScript::LOCATION_DEFAULT, "22", "21", Town::STUDY_DOOR, "movePlayer(23)",
         "23"},
        {TextEntity::ROOMDOOR, InGameScript::ROOMDOOR_DEFAULT, "31", "21", Town::STUDY_DOOR, "movePlayer(23)",
         "23"},
        {TextEntity::ROOMDOOR, InGameScript::ROOMDOOR_DEFAULT, "31", "21", Town::STUDY_DOOR, "movePlayer(12)",
         "12"},
        {TextEntity::MAP, InGameScript::MAP_MOVE, "2", "21", Town::STUDY_DOOR, "movePlayer(12)", "12"},
    };
    for (const auto& trap : traps) {
        SCOPED_TRACE(testing::Message() << trap.kind << " " << trap.script);
        Town town;
        addScript(trap.kind, trap.id, trap.hook, "Effects." + Text(trap.script));
        town.standAt(trap.from);
        town.click(trap.from == Text("11") ? town.onMarker(trap.click) : town.onStage(trap.click));
        town.pass(0);
        EXPECT_EQ(town.sleuth->locationId, trap.end);
        EXPECT_EQ(town.server.requests(Town::SLEUTH_SAVE).back()["sleuthLocationID"], trap.end);
        EXPECT_EQ(Town::map().currentMapID, Moves::mapOf(trap.end));
        EXPECT_FALSE(trap.click == Town::STUDY_DOOR && Switches::move.stopSleuthMovement);
    }
}

TEST_F(Move, TheSleuthWhoBeganAMoveArrivesEvenIfAnotherIsPlayedNow) {
    auto other = make<SleuthInstance>();
    other->sleuthId = other->sleuthInstanceId = "6";
    other->locationId = "14";
    Sleuth::SleuthDictionary.add("6", make<Sleuth>());
    Global::addGameSleuth(sleuth);
    Global::addGameSleuth(other);
    addScript(TextEntity::LOCATION, "12", InGameScript::LOCATION_DEFAULT, "Effects.makeActiveAvatar(6)");
    standAt("11");
    click(onMarker(INN));
    EXPECT_EQ(Global::sleuthToPlayAs, other);
    EXPECT_EQ(sleuth->locationId + " " + other->locationId, "12 14");
    EXPECT_EQ(stateOf("12").lastSleuthVisitedID, "5");
}

TEST_F(Move, ALocationThatIsHiddenOnArrivalStillCountsAsVisited) {
    addScript(TextEntity::LOCATION, "12", InGameScript::LOCATION_DEFAULT, "Effects.setFlag(1, 1)");
    addScript(TextEntity::FLAG, "1", InGameScript::FLAG_DEFAULT, "Effects.hideLocation(12)");
    trail->currentState = "1";
    standAt("11");
    click(onMarker(INN));
    pass(0);
    auto saves = server.requests(LOCATION_SAVE);
    ASSERT_FALSE(saves.empty());
    EXPECT_EQ(saves.back()["sleuthVisited"] + saves.back()["isHidden"], "11");
}

TEST_F(Move, AHoverSpotWorksInItsRoomWhileItIsUsableAndLeadsThereFromTheNextRoom) {
    auto flag = addFlag("2", 1);
    RoomHover::getRoomHoverByID("41")->useableFlagID = "2";
    leaveTrail(TextEntity::ROOMHOVER, "41", InGameScript::ROOMHOVER_DEFAULT, 1);
    for (const auto& [room, usable] : {std::pair("21", 1), {"22", 1}, {"21", 0}}) {
        flag->currentvalue = usable;
        standAt(room);
        auto& unfinishedQuiz = screen().mainOverlay->unfinishedQuiz = make<SolveScreen2>();
        click(onStage(CLOCK));
        EXPECT_EQ(trail->currentvalue, 1) << room;
        EXPECT_EQ(sleuth->locationId, "21") << room;
        EXPECT_EQ(bool(unfinishedQuiz), !usable) << room;
    }

    addSpot("42", "22", {240, 70, 40, 40});
    addDoor("33", "23", "22", {430, 70, 30, 60})->isOneWayDoor = true;
    standAt("23");
    click(onStage({260, 90}));
    EXPECT_EQ(sleuth->locationId, "22") << "the other door between these rooms leads only to 23";
}

namespace {

void showHouse() { Town::screen().displayGameMap("2"); }
void beginAnotherPlay() { supersede(Life::play); }

} // namespace

TEST(Moves, AWaitingMoveGoesOnIfTheMapChangesButNotIfThePlayEnds) {
    for (const auto& [meanwhile, journal] : {std::pair(&showHouse, "12"), {&beginAnotherPlay, ""}}) {
        Walk town;
        addScript(TextEntity::STORY, Town::STORY, CASE_MOVE, "local waits = true");
        town.standAt("11");
        // `movePlayer` puts the sleuth at the new location at once. But the journal entry about the move has
        // to wait for the story's `onMove` script, which can't run before the script below and `meanwhile`
        // have ended. `meanwhile` shows another map or begins another play.
        LuaScriptUtility::runFromStringScript("Effects.movePlayer(12)", TextEntity::STORY, Town::STORY,
                                              {meanwhile});
        EXPECT_EQ(town.sent(Town::JOURNAL_LINE, "entityID"), journal);
    }
}
