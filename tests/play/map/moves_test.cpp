// Moves over markers and through doors. Each script leaves a digit in the trail: the map's 1, the
// neighbourhood's 2, the door's 3, the story's 4, the destination's 5.
#include "tests/play/map/town.h"

namespace {

struct Way {
    const char* what;
    int script;       // the one that does more,
    const char* more; // and what
    int trail;
    const char *location, *sleuthSaves, *locationSaves, *journal;
};

struct Walk : Town {
    void addScripts(const Way& walk, const Text& mapID, const Text& destination) {
        const std::tuple<int, Text, int> machines[] = {
            {TextEntity::MAP, mapID, InGameScript::MAP_MOVE},
            {TextEntity::NEIGHBOURHOOD, "1", InGameScript::NEIGHBOURHOOD_MOVE},
            {TextEntity::ROOMDOOR, "31", InGameScript::ROOMDOOR_DEFAULT},
            {TextEntity::STORY, STORY, CASE_MOVE},
            {TextEntity::LOCATION, destination, InGameScript::LOCATION_DEFAULT}};
        int digit = 0;
        for (const auto& [kind, id, hook] : machines) {
            ++digit;
            leaveTrail(kind, id, hook, digit, digit == walk.script ? walk.more : "");
        }
    }
    void check(const Way& walk) {
        SCOPED_TRACE(walk.what);
        EXPECT_EQ(trail->currentvalue, walk.trail);
        EXPECT_EQ(sleuth->locationId, walk.location);
        EXPECT_EQ(sent(SLEUTH_SAVE, "sleuthLocationID"), walk.sleuthSaves);
        EXPECT_EQ(sent(LOCATION_SAVE, "locationID"), walk.locationSaves);
        EXPECT_EQ(sent(JOURNAL_LINE, "entityID"), walk.journal);
    }
};

struct Move : testing::Test, Walk {};

constexpr auto STOP = "Effects.stopSleuthMovement()", REDRAW = "Effects.showMap(2)";

} // namespace

TEST(Moves, OverAMarker) {
    const Way cases[] = {
        {"nothing in the way", 0, "", 1245, "12", "12", "12", "12"},
        {"the map's veto", 1, STOP, 1, "11", "", "", ""},
        {"the neighbourhood's veto", 2, STOP, 12, "11", "", "", ""},
        {"the story's veto", 4, STOP, 124, "11", "", "", ""},
        {"the destination's veto", 5, STOP, 1245, "12", "", "", "12"},
        {"a redraw on the way", 4, REDRAW, 1245, "12", "12", "12", "12"},
    };
    for (const Way& walk : cases) {
        Walk town;
        town.addScripts(walk, "1", "12");
        town.standAt("11");
        town.click(town.onMarker(Town::INN));
        town.check(walk);
        EXPECT_EQ(Switches::move.stopSleuthMovement, walk.more == STOP);
        EXPECT_EQ(Global::PrevLocationID + Global::PrevNeighbourhoodID + Global::NextLocationID, "11112");
    }
}

TEST(Moves, ThroughADoor) {
    const Way cases[] = {
        {"nothing in the way", 0, "", 12345, "22", "22", "22", ""},
        {"the map's veto", 1, STOP, 134, "21", "21", "", ""},
        {"locked, which is asked behind the neighbourhood", 2, "Effects.setFlag(2, 0)", 1234, "21", "21", "",
         ""},
        {"the story's veto", 4, STOP, 1234, "21", "21", "", ""},
        {"the destination's veto", 5, STOP, 12345, "21", "", "", ""},
        {"a redraw on the way", 3, REDRAW, 12345, "22", "22", "22", ""},
        {"no marker to start from", 3, "Effects.hideLocation(21) Effects.refreshMap()", 1234, "21", "21",
         "21", ""},
    };
    for (const Way& walk : cases) {
        Walk town;
        Location::getLocationByID("21")->cityNeighbourhoodID = "1";
        DoorData::getDoorByID("31")->useableFlagID = town.addFlag("2", 1)->scriptflagid;
        town.addScripts(walk, "2", "22");
        town.standAt("21");
        town.click(town.onStage(Town::STUDY_DOOR));
        town.check(walk);
        EXPECT_FALSE(Switches::move.stopSleuthMovement);
    }
}

TEST_F(Move, AFirstVisitWithoutAScriptIsSavedTwiceAndStayingNotAtAll) {
    standAt("11");
    click(onMarker(QUAY));
    click(onMarker(INN));
    check({"", 0, "", 0, "12", "12", "12 12", "12"});
    EXPECT_EQ(sent(LOCATION_SAVE, "sleuthVisited") + sent(LOCATION_SAVE, "lastSleuthVisitedID"), "1 15 5");
    EXPECT_GT(find("playerSprite")->x(), INN.x);
}

TEST_F(Move, ANestedLocationLeadsOnToItsStart) {
    leaveTrail(TextEntity::LOCATION, "15", InGameScript::LOCATION_DEFAULT, 5);
    leaveTrail(TextEntity::LOCATION, "21", InGameScript::LOCATION_DEFAULT, 6);
    standAt("11");
    click(onStage(GATE));
    pass(0);
    EXPECT_EQ(trail->currentvalue, 56);
    EXPECT_EQ(map().currentMapID, "2");
    EXPECT_EQ(inMiddleOfView(), (Point{66, 200}));
    EXPECT_EQ(sent(SLEUTH_SAVE, "sleuthLocationID"), "21 21");
    auto saves = sent(LOCATION_SAVE, "locationID"); // those of different rows may overtake each other
    EXPECT_TRUE(saves == "21 15 15" || saves == "15 21 15" || saves == "15 15 21") << saves;
}

TEST_F(Move, ADoorLeadsBackUnlessItIsOneWay) {
    standAt("23");
    click(onStage({410, 100}));
    check({"", 0, "", 0, "23", "23", "", ""});

    standAt("22");
    stateOf("21").sleuthVisited = 1;
    click(onStage(STUDY_DOOR));
    check({"", 0, "", 0, "21", "23 21", "", ""});
    EXPECT_EQ(Global::PrevLocationID + Global::NextLocationID, "2221");
    pass(1100);
    EXPECT_EQ(inMiddleOfView(), (Point{66, 200}));
}

TEST_F(Move, ADoorToAnotherMapShowsThatAndOneFarAwayDoesNothing) {
    addDoor("33", "21", "11", {20, 300, 60, 30})->visibleFlagID = addFlag("2", 1)->scriptflagid;
    stateOf("21").sleuthVisited = 1;
    standAt("22");
    click(onStage({50, 315}));
    check({"", 0, "", 0, "22", "", "", ""});
    standAt("21");
    click(onStage({50, 315}));
    EXPECT_EQ(map().currentMapID, "1");
    EXPECT_EQ(inMiddleOfView(), QUAY);
}

TEST_F(Move, ASpotAnswersInItsRoomWhileItIsUsable) {
    auto flag = addFlag("2", 1);
    RoomHover::getRoomHoverByID("41")->useableFlagID = "2";
    leaveTrail(TextEntity::ROOMHOVER, "41", InGameScript::ROOMHOVER_DEFAULT, 1);
    for (const auto& [room, usable] : {std::pair("21", 1), {"22", 1}, {"21", 0}}) {
        flag->currentvalue = usable;
        standAt(room);
        click(onStage(CLOCK));
        EXPECT_EQ(trail->currentvalue, 1) << room;
    }
}

namespace {

void showHouse() { Town::screen().displayGameMap("2"); }
void beginAnotherPlay() { supersede(Life::play); }

} // namespace

TEST(Moves, OneThatWaitsOutlivesItsMapButNotItsPlay) {
    for (const auto& [meanwhile, journal] : {std::pair(&showHouse, "12"), {&beginAnotherPlay, ""}}) {
        Walk town;
        town.addScript(TextEntity::STORY, Town::STORY, CASE_MOVE, "local waits = true");
        town.standAt("11");
        // The story's script, and the rest of the move, wait in the queue behind this completion.
        LuaScriptUtility::runFromStringScript("Effects.movePlayer(12)", TextEntity::STORY, Town::STORY,
                                              {meanwhile});
        EXPECT_EQ(town.sent(Town::JOURNAL_LINE, "entityID"), journal);
    }
}
