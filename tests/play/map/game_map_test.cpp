// Tests of what the map shows: markers, regions, dark rooms, cards and the location panel.
#include "core/user_dellbrine_settings.h"
#include "platform/fingertip.h"
#include "platform/picture.h"
#include "platform/system.h"
#include "play/map/moves.h"
#include "play/ui/hover_card.h"
#include "tests/play/map/town.h"
#include "tests/support/temporary_value.h"
#include "ui/controls/arrow.h"

namespace {

// Googletest builds a new fixture, and with it a new `Town`, for each TEST_F. `Town` is a base and
// `theme` is a member, so the town exists before `theme` is bound to the controller.
struct MapView : testing::Test, Town {
    using Town::Town;
    // Returns the red part of the colour that the player sees at a point of the map. It is 0xD8 on a street
    // that isn't darkened.
    int lightAt(Point onMap) {
        // The stage's picture holds the last painted frame. Without painting first, the pixel
        // would show the map as it was before the latest change.
        stage->paintFrame();
        const Point at = onStage(onMap);
        // `>>` binds more tightly than `&`, so a pixel 0xFFD8C0A0 first becomes 0xFFD8 and then
        // 0xD8.
        return stage->picture().pixel(int(at.x), int(at.y)) >> 16 & 255;
    }
    std::vector<Ref<Bitmap>> picturesOf(const Text& locationID) {
        std::vector<Ref<Bitmap>> bitmaps;
        for (const auto& picture : all<Picture>(marker(locationID))) bitmaps.push_back(picture->bitmap);
        return bitmaps;
    }
    // Joins the name and entity id of the visible cards without a separator; the result is "" if
    // no card is visible. Comparing it with the text of one card, such as "toolTip 12", therefore
    // also fails if a second card is open.
    std::string openCards() {
        std::string cards;
        for (const auto& card : all<ContextualEntityToolTip>(stage))
            if (card->isVisible()) cards += (card->name + " " + card->getCurrentEntityID()).str();
        return cards;
    }
    const UIThemeController& theme = *Global::UIController;
};

} // namespace

TEST_F(MapView, MarkersShowWhetherItemsPeopleOrEventsAreThere) {
    addItem("12"), addPerson("12"), addEvent(12);
    // The state has to change before `standAt` draws the map, because the expectations look at the
    // markers from that drawing.
    stateOf("14").isHidden = true;
    standAt("11");
    EXPECT_EQ(picturesOf("12"),
              (std::vector{theme.locationMarkerItem, theme.locationMarkerPerson, theme.locationMarkerEvent}));
    // A location that the player doesn't know yet has a marker, too, such as the yard.
    EXPECT_EQ(picturesOf("13"), std::vector{theme.locationMarkerEmpty});
    // 14 has no marker because it is hidden, and 21 has none because it lies on map 2, the inside
    // of the house.
    EXPECT_FALSE(marker("14"));
    EXPECT_FALSE(marker("21"));
    EXPECT_EQ(marker("12")->measuredInParent(), (Rect{1200, 678, 22, 22}));
    EXPECT_EQ(marker("15")->measuredInParent(), (Rect{1260, 925, 80, 50}.grown(1)));
    EXPECT_NEAR(find("playerSprite")->x(), 1007.26, 0.01);
    EXPECT_EQ(inMiddleOfView(), QUAY);
}

TEST_F(MapView, CountsAreForOneLocationAndMarkersForItsWholeGroup) {
    // 11 and 13 now form a group. The person at 13 counts for the marker of 11, and the item at 11
    // for the marker of 13, but the event at 13 doesn't count for 11.
    Location::getLocationByID("13")->sharedLocationID = "11";
    addPerson("13"), addEvent(13);
    // An item that the sleuths don't know is left out of the text code of 11, yet its marker still
    // counts it.
    addItem("11")->knownToSleuths = false;
    // 14 collects the cases that count neither for the code nor for the marker: an unknown person,
    // a hidden person, a hidden item and an unknown event.
    addPerson("14")->knownToSleuths = false;
    addPerson("14")->isHidden = 2;
    addItem("14")->ishidden = 1;
    // `back()` is the event that was added just before it, so these two steps must stay together
    // and come before the event at 12.
    addEvent(14), EventInstances::InstanceEventsDict.all().back()->knownToSleuths = false;
    addItem("12"), addPerson("12"), addEvent(12);
    using M = LocationMarker;
    for (const auto& [id, code, flags] : {std::tuple("11", "", "PI-"),
                                          {"13", " [E,P]", "PIE"},
                                          {"14", "", "---"},
                                          {"12", " [E,P,I]", "PIE"}}) {
        EXPECT_EQ(M::entitiesAtLocationTextCode(id), code);
        EXPECT_EQ((std::string{M::checkForPeopleEntity(id) ? 'P' : '-', M::checkForItemEntity(id) ? 'I' : '-',
                               M::checkForEventEntity(id) ? 'E' : '-'}),
                  flags);
    }
}

TEST_F(MapView, MarkersShrinkAsTheMapGrowsUnlessThePlayerChoseASize) {
    standAt("11");
    // With the setting 0, the width falls from 48 at scale 0.25 to 6 at scale 3. Another setting
    // overrides this: 3 gives 24 at scale 3, and 1 gives 12 at scale 0.25. The first entry is
    // spelt out as a tuple because it decides the types of the others, so its scale has to be a
    // double.
    for (const auto& [scale, setting, size] :
         {std::tuple(0.25, 0, 48), {0.99, 0, 28}, {1.5, 0, 18}, {3, 0, 6}, {3, 3, 24}, {0.25, 1, 12}}) {
        Global::currentUserSettings->locMarkerSize = setting;
        screen().displayGameMap("1", scale, scale);
        EXPECT_NEAR(marker("12")->width(), size, 1e-6) << scale;
    }
}

TEST_F(MapView, ADarkMapShowsWhereTheSleuthHasBeen) {
    constexpr Point HALL{135, 275}, STUDY{265, 275}, ATTIC{525, 275};
    standAt("21");
    EXPECT_EQ(lightAt(HALL), 0xD8);
    // This value is kept to compare the attic with it later: a room that the sleuth hasn't entered
    // has to stay exactly as dark after the move.
    const int dark = lightAt(STUDY);
    EXPECT_LT(dark, 0x20);
    // The door is visible on both sides: in the hall, and where it reaches into the dark study.
    EXPECT_GT(lightAt({190, 100}), 0x40);
    EXPECT_GT(lightAt({210, 100}), 0x40);
    // Door 32 leads on from the study, so it stays invisible until the sleuth stands there.
    EXPECT_FALSE(find("32")->isVisible());
    EXPECT_TRUE(picturesOf("22").empty());

    click(onStage(STUDY_DOOR));
    // Takes the pointer off the stage, so that no card beside it covers the points measured below.
    // The wait lets the map finish moving.
    stage->pointerLeft();
    pass(1100);
    // A room that the sleuth has left is shown at half brightness, 0xD8 / 2 = 108. So there are
    // three levels: lit, visited and dark.
    EXPECT_NEAR(lightAt(HALL), 0xD8 / 2, 1);
    EXPECT_EQ(lightAt(STUDY), 0xD8);
    EXPECT_EQ(lightAt(ATTIC), dark);
    EXPECT_TRUE(find("32")->isVisible());
}

TEST_F(MapView, ScriptFlagsDecideWhetherDoorsAndSpotsAreVisible) {
    auto flag = addFlag("2", 0);
    auto door = DoorData::getDoorByID("32");
    auto spot = RoomHover::getRoomHoverByID("41");
    door->visibleFlagID = spot->visibleFlagID = "2";
    standAt("21");
    // Without inversion, the value 0 hides the door and the spot, and 1 and 2 show them. With
    // inversion, 1 hides them, and 0 and 2 show them. So inversion isn't a plain "not": the value
    // 2 shows them either way.
    for (const auto& [value, inverted, isSeen] :
         {std::tuple(0, 0, false), {1, 0, true}, {2, 0, true}, {0, 1, true}, {1, 1, false}, {2, 1, true}}) {
        flag->currentvalue = value;
        door->invertVisibleFlag = spot->invertVisibleFlag = inverted;
        // Changing the flag's fields directly draws nothing, so the map has to be refreshed before
        // visibility is checked.
        map().refreshMap();
        EXPECT_EQ(find("32")->isVisible(), isSeen) << value << inverted;
        EXPECT_EQ(find("41")->isVisible(), isSeen) << value << inverted;
    }
}

TEST_F(MapView, TheDoorWithTheId5512StaysDarkButCanBeUsed) {
    addDoor("5512", "21", "22", {185, 270, 30, 60});
    standAt("21");
    // The door spans x from 185 to 215. This point is in its right part, which reaches into the
    // dark study, where door 31 is brighter than 0x40. The click below hits the left part, in the
    // hall.
    EXPECT_LT(lightAt({210, 300}), 0x20);
    click(onStage({190, 300}));
    EXPECT_EQ(sleuth->locationId, "22");
}

TEST_F(MapView, AFixedViewFitsTheScreenAndNeverMoves) {
    for (const char* kind : {"1", "2"}) {
        MapData::getMapDictionary("1")->isPointOfView = kind;
        standAt("11");
        const Rect fitted = container().measuredInParent();
        // The window is 800 high, and 736 of that is left for the map. The fitted map fills this
        // height and is centred horizontally.
        EXPECT_NEAR(fitted.height, 736, 1e-6);
        EXPECT_NEAR(fitted.x, (1280 - fitted.width) / 2, 1e-6);
        // Centring, wheel and drag would each move or zoom an ordinary map. The wait also gives a
        // delayed movement the time to show up.
        map().centerOnSleuth();
        stage->wheelTurned({300, 300}, 3);
        drag({300, 300}, {400, 400});
        pass(1100);
        EXPECT_EQ(container().measuredInParent(), fitted);
        EXPECT_FALSE(find("Zoom in"));
        EXPECT_TRUE(sleuth->hideSubMapDirectoryButton && sleuth->hideSubMapCenterButton);
        // The two kinds differ in what they draw: "2" has the player's sprite and the markers'
        // pictures, and "1" has neither. Comparing with a `Text` compares the characters, not the
        // pointers.
        EXPECT_EQ(bool(find("playerSprite")), kind == Text("2"));
        EXPECT_EQ(picturesOf("12").empty(), kind == Text("1"));
    }
    // The flags belong to the sleuth and outlast the map, so showing an ordinary map has to clear
    // them again.
    screen().displayGameMap("2");
    EXPECT_FALSE(sleuth->hideSubMapDirectoryButton || sleuth->hideSubMapCenterButton);
}

TEST_F(MapView, AFixedViewWithoutTheSleuthKeepsTheButtonsThatLeadBack) {
    // Map 2 becomes a fixed view, but the sleuth stands on map 1. If the buttons were hidden as in
    // the test above, the player couldn't use them to return.
    MapData::getMapDictionary("2")->isPointOfView = "1";
    standAt("11");
    screen().displayGameMap("2");
    EXPECT_FALSE(sleuth->hideSubMapDirectoryButton || sleuth->hideSubMapCenterButton);
}

TEST_F(MapView, AMapWithoutItsPictureCanStillBeUsed) {
    auto look = CaseEntityLooks::getEntityLookByEntityLookID("1");
    // Empties the look's bitmap and keeps the old one, so that the picture can come back later in
    // the test.
    const auto picture = std::exchange(look->LookBitmap, {});
    standAt("11");
    EXPECT_TRUE(find("mapImage")->measured().contains(GATE));
    click(onMarker(INN));
    EXPECT_EQ(sleuth->locationId, "12");
    look->LookBitmap = picture;
    map().clearAndDrawEverything();
    EXPECT_EQ(as<Picture>(find("mapImage"))->bitmap, picture);

    // The error has to be announced before the call that causes it. The two calls after it have no
    // expectations of their own; they check that a map without data can still be refreshed and
    // centred.
    expectError("no map 77");
    screen().displayGameMap("77");
    map().refreshMap();
    map().centerOnSleuth();
}

TEST_F(MapView, TheOldMapStaysVisibleUntilTheNewPictureIsDecoded) {
    standAt("11");
    const std::string file = make<Bitmap>(600, 400, 0xFF00FF00)->toPng();
    // The bitmap comes from encoded bytes, so its pixels aren't ready until waiting work has run.
    // The picture is plain green to differ from the town's.
    CaseEntityLooks::getEntityLookByEntityLookID("2")->LookBitmap = Bitmap::decode(file);
    const auto seen = [&] {
        stage->paintFrame();
        return stage->picture().pixel(500, 300);
    };
    const uint32_t before = seen();
    screen().displayGameMap("2");
    // A redraw during the wait must not bring the unfinished picture forward either.
    map().refreshMap();
    EXPECT_EQ(seen(), before);
    // Lets the waiting decoding finish without moving the clock.
    pass(0);
    EXPECT_NE(seen(), before);

    screen().displayGameMap("1");
    EXPECT_EQ(seen(), before) << "a picture that is decoded already appears at once";
}

TEST_F(MapView, OpeningAChildMapRunsItsScriptAndKeepsTheDirectorysFilter) {
    auto bar = make<LocationAssignedTypes>();
    bar->locationID = "22", bar->locationTypeID = "3";
    LocationAssignedTypes::locationAssignedTypesDictionary.add("22", bar);
    // The script refreshes the map while that map is being opened. If this ran the opening script
    // again, `trail` would gain another digit and be 11 instead of 1.
    leaveTrail(TextEntity::MAP, "2", InGameScript::MAP_OPEN, 1, "Effects.refreshMap()");
    standAt("11");
    map().displayByLocationType = true;
    map().locationsTypeID = "3";
    const auto icon = map().locationTypeImage = make<Bitmap>(8, 8, 0xFFFF0000);
    map().refreshMap();
    // Counts the display objects after one refresh. A second refresh must replace them and not add
    // to them.
    const size_t shapes = all<Display>(stage).size();
    map().refreshMap();
    EXPECT_EQ(all<Display>(stage).size(), shapes);
    // With the filter on, 11 loses its pictures because it isn't of type 3, and the player's
    // sprite is gone as well.
    EXPECT_TRUE(picturesOf("11").empty());
    EXPECT_FALSE(find("playerSprite"));

    stage->pointerMoved(onStage(HOUSE));
    EXPECT_TRUE(find("mapTooltip"));
    click(onStage(HOUSE));
    EXPECT_EQ(map().currentMapID, "2");
    EXPECT_EQ(trail->currentvalue, 1);
    EXPECT_EQ(inMiddleOfView(), (Point{300, 200}));
    EXPECT_EQ(picturesOf("22"), std::vector{icon});
    // The directory's icon is twice as wide as the ordinary marker, which measures 22 at this
    // scale.
    EXPECT_EQ(marker("22")->width(), 44);

    // A hidden map can't be opened from its parent, so the click on the house leaves map 1 in
    // place.
    MapInstance::getMapInstance("2")->ishidden = true;
    screen().displayGameMap("1");
    click(onStage(HOUSE));
    EXPECT_EQ(map().currentMapID, "1");
}

TEST_F(MapView, ATapOnTheDirectorysCardClosesItAndReachesNoLocationBehindIt) {
    const TemporaryValue touch(Fingertip::isTouch, true);
    standAt("11");
    map().centerMapOnPoint({CHAPEL.x - 100, CHAPEL.y + 50});
    map().locDirectoryToolTip("12");
    pass(2000); // until the map has stopped moving, and the card is visible
    // The same double click is made twice. The first time, the card takes it and closes, and the
    // sleuth stays at 11. The second time there is no card, so the click reaches the chapel, 14.
    for (const char* here : {"11", "14"}) {
        doubleClick(onMarker(CHAPEL));
        EXPECT_EQ(sleuth->locationId, here);
        EXPECT_FALSE(find("toolTipDirectory"));
        pass(2000);
    }
}

TEST_F(MapView, ASleuthOnAnInnerMapIsShownAtThePlaceOfThatMap) {
    auto chest = addMap("3", "The chest", 100, 100);
    // The chest lies in the house, and the house in the town, so a place in the chest has to be
    // converted twice to appear on map 1.
    chest->parentMapID = "2";
    chest->mapLeftRelativeToParent = 300, chest->mapTopRelativeToParent = 200;
    chest->widthRelToParent = chest->heightRelToParent = 120;
    addLocation("51", "Inside", "3", {50, 100});
    standAt("51");
    screen().displayGameMap("1");
    pass(1100);
    EXPECT_EQ(inMiddleOfView(), GATE);

    // Without entrances, the place is calculated from the rectangles of the maps. The point (50,
    // 100) of the 100 x 100 chest is at 300 + 50 * 1.2 = 360 and 200 + 100 * 1.2 = 320 in the
    // house, which is (620, 920) in the town.
    NestedLocation::nestedLocationDict.clear();
    screen().displayGameMap("1");
    pass(1100);
    EXPECT_EQ(inMiddleOfView(), (Point{620, 920}));
    EXPECT_EQ(marker("51")->markerLocation, (Point{620, 920}));
    EXPECT_TRUE(find("playerSprite"));

    chest->mapLeftRelativeToParent = chest->mapTopRelativeToParent = 0;
    chest->widthRelToParent = chest->heightRelToParent = 0;
    screen().displayGameMap("2");
    EXPECT_FALSE(find("playerSprite")) << "the chest has no place in the house";
    screen().displayGameMap("1");
    EXPECT_EQ(marker("51")->markerLocation, (Point{600, 875})) << "the middle of the house";
}

TEST_F(MapView, HoverCardsFollowThePointerAndCloseWithTheMap) {
    standAt("11");
    stage->pointerMoved(onStage({950, 650}));
    EXPECT_EQ(openCards(), "nToolTip 1");
    stage->pointerMoved(onMarker(INN));
    const auto card = find("toolTip");
    // The refresh replaces the card under a resting pointer: the same location is shown again, but
    // by a new object.
    map().refreshMap();
    EXPECT_EQ(openCards(), "toolTip 12");
    EXPECT_NE(find("toolTip"), card);
    EXPECT_TRUE(marker("12")->childNamed("glow"));
    stage->pointerMoved(onStage(FIELD));
    EXPECT_EQ(openCards(), "");
    EXPECT_FALSE(find("glow"));

    // `false` moves the map at once, so no wait is needed. The inn is now 500 units right of the
    // view's middle, at 1140 of 1280, and the card has to open to the left of the pointer.
    map().centerMapOnPoint({INN.x - 500, INN.y}, false);
    stage->pointerMoved(onMarker(INN));
    EXPECT_LT(find("toolTip")->measuredInParent().right(), stage->pointerPlace().x);
    screen().displayGameMap("2");
    EXPECT_EQ(openCards(), "");

    standAt("21");
    stage->pointerMoved(onStage(STUDY_DOOR));
    EXPECT_EQ(openCards(), "dToolTip 31");
    stage->pointerMoved(onStage(CLOCK));
    EXPECT_EQ(openCards(), "hToolTip 41");
    EXPECT_EQ(find("41")->opacity(), 0.5);
    // The clock is in the hall, 21. From the study its own card doesn't open; the card of the door
    // to the hall does.
    standAt("22");
    stage->pointerMoved(onStage(CLOCK));
    EXPECT_EQ(openCards(), "dToolTip 31") << "a click would lead through this door";
}

TEST_F(MapView, TheSleuthsOwnMarkerCoversNoDoor) {
    standAt("11");
    stage->pointerMoved(onMarker(QUAY));
    EXPECT_EQ(openCards(), "toolTip 11") << "the town's map has no doors";

    const Point hall = *Moves::pointOf("21");
    // The door is centred on the hall's point, so the sleuth's marker lies within it and both
    // compete for the pointer.
    addDoor("33", "21", "22", {hall.x - 30, hall.y - 60, 60, 120});
    standAt("21");
    stage->pointerMoved(onMarker(hall));
    EXPECT_EQ(openCards(), "dToolTip 33");
    click(onMarker(hall));
    EXPECT_EQ(sleuth->locationId, "22");
}

TEST_F(MapView, AfterADragTheCardIsBesideThePointer) {
    standAt("21");
    Point pointer = onStage(STUDY_DOOR);
    stage->pointerPressed(pointer); // at once, before the door's card could open
    for (int step = 0; step < 10; ++step) {
        stage->pointerMoved(pointer = {pointer.x + 10, pointer.y + 5});
        EXPECT_EQ(openCards(), "");
    }
    // The map has moved along with the pointer by (100, 50), so the door is still under it and its
    // card opens on release.
    stage->pointerReleased(pointer);
    ASSERT_EQ(openCards(), "dToolTip 31");
    const Rect card = find("dToolTip")->measuredInParent();
    // Leaving and returning opens the card afresh at the same place. Equal rectangles show that
    // the card after the drag was placed by the pointer's current position, not by where the drag
    // began.
    stage->pointerLeft();
    stage->pointerMoved(pointer);
    EXPECT_EQ(card, find("dToolTip")->measuredInParent());
}

TEST_F(MapView, NoCardCoversAnOpenCornerMenu) {
    standAt("21");
    const auto button = find("main_sleuth");
    click(button->toStage(button->measured().middle()));
    stage->pointerMoved(onStage(STUDY_DOOR));
    EXPECT_EQ(openCards(), "");
    click(onStage(FIELD)); // closes the menu
    stage->pointerMoved(onStage(STUDY_DOOR));
    EXPECT_EQ(openCards(), "dToolTip 31");
}

TEST_F(MapView, AHouseOnTheMapsPictureReactsLikeItsMarker) {
    constexpr Rect MILL{600, 500, 180, 90};
    addRoom("16", "The mill", "1", MILL);
    Location::getLocationByID("16")->isRoomLocation = false;
    stateOf("16").isHidden = true;
    standAt("11");
    const Point roof = onStage({770, 505});
    stage->pointerMoved(roof);
    EXPECT_EQ(openCards(), "") << "the mill isn't on the map yet";

    stateOf("16").isHidden = false;
    map().refreshMap();
    // Moves the pointer by one unit, still on the roof, so that the stage gets a real movement
    // after the refresh.
    stage->pointerMoved({roof.x, roof.y + 1});
    EXPECT_EQ(openCards(), "toolTip 16");
    EXPECT_NEAR(find("glow")->width(), 25, 1) << "only the marker glows, not the whole house";
    const Rect card = find("toolTip")->measuredInParent();
    EXPECT_FALSE(card.contains(roof) || card.contains(onStage({MILL.x, MILL.y})))
        << "the card hides the mill";

    const Point dragged{roof.x - 100, roof.y};
    stage->pointerPressed(roof);
    stage->pointerMoved(dragged);
    stage->pointerReleased(dragged);
    EXPECT_EQ(sleuth->locationId, "11") << "the player has only dragged the map";
    EXPECT_EQ(find("toolTip")->x(), card.x - 100) << "the card is no longer beside the mill";
    // The map followed the drag, so this point is still the roof, and an ordinary click there
    // moves the sleuth.
    click(dragged);
    EXPECT_EQ(sleuth->locationId, "16");

    // A house can be so large that the card has no room beside it.
    map().MapScaleX = map().MapScaleY = 6;
    // At scale 6 the mill is 1080 x 540 units large in a view of 1280 x 736, which leaves about
    // 100 units on either side of it.
    map().clearAndDrawEverything();
    map().centerMapOnPoint({690, 545}, false);
    for (double x : {610, 770}) {
        const Point place = onStage({x, 545});
        // Leaves the mill first, so that the card is placed anew for the next point.
        stage->pointerMoved({1, 1});
        stage->pointerMoved(place);
        EXPECT_FALSE(find("toolTip")->measuredInParent().contains(place)) << x;
    }

    // One spot, far from the mill, is enough to stop the mill's picture from reacting on this map.
    addSpot("42", "11", {0, 0, 10, 10});
    standAt("11");
    click(onStage({MILL.x, MILL.y}));
    EXPECT_EQ(sleuth->locationId, "11") << "where there are things to click, a house could cover them";
}

TEST_F(MapView, AnEntranceReactsToTheMouseBeforeItsIconsAreLoaded) {
    NestedLocation::getNestedLocDictByID("15")->useGraphic = true;
    standAt("11");
    stage->pointerMoved(onStage(GATE));
    stage->paintFrame();
    EXPECT_EQ(openCards(), "toolTip 15");
}

TEST_F(MapView, AHoverCardClosesWhenAClickOpensAScreen) {
    standAt("21");
    stage->pointerMoved(onStage(CLOCK));
    EXPECT_EQ(openCards(), "hToolTip 41");

    struct Cover : PlayScreen {
        void bounds(double width, double height) override { drawRect({0, 0, width, height}, {.fill = 0}); }
        static void open() { screen().addNewSubDisplayToOverlay(make<Cover>()); }
    };
    // The click opens a screen over the map while the pointer rests, so the card has to close
    // without any further pointer movement.
    find("41")->on("click", {&Cover::open});
    click(onStage(CLOCK));
    EXPECT_EQ(openCards(), "");
}

TEST_F(MapView, TheDirectorysCardAppearsWhenTheMapStopsMoving) {
    standAt("11");
    map().centerMapOnPoint(INN);
    // Refreshing during the movement must neither end it early nor lose the card that is requested
    // next.
    map().refreshMap();
    map().locDirectoryToolTip("12");
    pass(900);
    EXPECT_EQ(openCards(), "");
    pass(1000);
    EXPECT_EQ(openCards(), "toolTipDirectory 12");
    const auto glow = marker("12")->childNamed("glow");
    ASSERT_TRUE(glow);
    EXPECT_LE(glow->toStage({glow->measured().right(), 0}).x, find("toolTipDirectory")->toStage({0, 0}).x)
        << "the card covers the marker";
    stage->wheelTurned(onStage(FIELD), 3);
    EXPECT_EQ(openCards(), "");
    EXPECT_FALSE(map().toolTipShowing);
}

TEST_F(MapView, AMarkerCanBeClickedThroughTheDirectorysCard) {
    standAt("11");
    map().centerMapOnPoint(INN);
    map().refreshMap();
    map().locDirectoryToolTip("12");
    pass(1900);
    const auto card = find("toolTipDirectory");
    ASSERT_TRUE(card);
    const Point place = card->parent->fromStage(onMarker(INN)); // over the marker, as on a phone
    // Puts the card's corner 20 units up and left of the marker's middle, so the marker is under
    // the card. Unlike the tap in the touch test above, this click goes through.
    card->moveTo(place.x - 20, place.y - 20);
    click(onMarker(INN));
    EXPECT_EQ(sleuth->locationId, "12");
}

TEST_F(MapView, AnArrowAppearsWhenTheMapIsDrawnNextAndTakesNoClicks) {
    standAt("11");
    LuaScriptUtility::executeScript("Effects.addMapArrow(12, 180)");
    // The script only records the arrow; this refresh draws it. The arrow points at the inn, so
    // the click below also has to pass through it.
    map().refreshMap();
    ASSERT_EQ(all<Arrow>(stage).size(), 1u);
    click(onMarker(INN));
    EXPECT_EQ(sleuth->locationId, "12");
    LuaScriptUtility::executeScript("Effects.deleteMapArrow() Effects.refreshMap()");
    EXPECT_TRUE(all<Arrow>(stage).empty());
}

TEST_F(MapView, AStreetMapLinksToItsCopyrightNotice) {
    std::string opened;
    System::addressListener = [&](const std::string& address) { opened = address; };
    MapData::getMapDictionary("1")->isOpenStreetMap = true;
    standAt("11");
    click("waterMark");
    // The listener refers to the local variable `opened`, so it must be removed before the test
    // ends.
    System::addressListener = {};
    EXPECT_EQ(opened, "https://www.openstreetmap.org/copyright");
}

TEST_F(MapView, TheLocationPanelRepaintsOnlyItsPulsingButtons) {
    standAt("11");
    EXPECT_FALSE(find("takeButton") || find("talkButton"));
    pass(600);
    // No timer is due, so an idle panel without pulsing buttons causes no work.
    EXPECT_EQ(nextTimerDue(), INFINITY);

    addItem("11")->knownToSleuths = false;
    addPerson("11");
    map().refreshMap();
    // Paints what the refresh has changed, so that the regions from the next frame come from the
    // pulsing alone.
    stage->paintFrame();
    pass(5000);
    const auto regions = stage->paintFrame();
    // Without this check, the loop would pass without testing anything if nothing had been
    // repainted.
    ASSERT_FALSE(regions.empty());
    for (const PixelRect& region : regions) EXPECT_LT(region.width * region.height, 150 * 110);

    sleuth->hideLocationStatusPanel = true;
    map().hideLocationModule();
    map().refreshMap();
    pass(100);
    EXPECT_FALSE(find("locationDisplay"));
    EXPECT_EQ(nextTimerDue(), INFINITY);
}

TEST_F(MapView, ALocationPanelThatTheStoryHidesIsGoneAfterTheNextMove) {
    standAt("11");
    sleuth->hideLocationStatusPanel = true;
    click(onMarker(INN));
    EXPECT_EQ(sleuth->locationId, "12");
    EXPECT_FALSE(find("locationDisplay"));
}

TEST_F(MapView, AClickOnTheLocationPanelShowsTheSleuth) {
    standAt("11");
    screen().displayGameMap("2");
    click("locationName");
    EXPECT_EQ(map().currentMapID, "1");
    EXPECT_EQ(inMiddleOfView(), QUAY);
}

TEST_F(MapView, TheCardOfTheLocationPanelCoversNoOtherButton) {
    // Without a person there is no talk button, and the comparison below needs one.
    addPerson("11");
    standAt("11");
    stage->pointerMoved(middleOnStage(find("infoButton")));
    ASSERT_TRUE(find("hoverCard"));
    EXPECT_FALSE(find("hoverCard")->measuredOnStage().meets(find("talkButton")->measuredOnStage()));

    stage->resize(900, 500, 1);
    Global::UIController->TOOLTIP_LENGTH = UIThemeController::MAX_TOOLTIP_LENGTH;
    // Adds 1700 characters, so that the card is longer than the small window has room for.
    for (int i = 0; i < 100; ++i) Location::getLocationByID("11")->textDescription += " The tide is out.";
    standAt("11");
    stage->pointerMoved(middleOnStage(find("infoButton")));
    EXPECT_GE(find("hoverCard")->measuredOnStage().y, 0) << "a long card still shows the location's name";
}

TEST(MapGallery, TownAndHouse) {
    // Each size needs a town of its own, which is why this test doesn't use the fixture. The small
    // pictures get the suffix "-small".
    for (const auto& [width, height, size] : {std::tuple(1280, 800, ""), {900, 500, "-small"}}) {
        Town town(width, height);
        MapData::getMapDictionary("1")->isOpenStreetMap = true;
        town.addItem("11"), town.addPerson("11"), town.addPerson("12"), town.addEvent(14);
        town.standAt("11");
        town.stage->pointerMoved(town.onMarker(Town::INN));
        town.pass(100);
        town.savePicture(std::string("map-town") + size);
        town.stage->pointerMoved(town.onStage({690, 820}));
        town.savePicture(std::string("map-child") + size);
        // Marks the hall as visited, so that the picture shows a lit, a half-lit and a dark room
        // together.
        town.stateOf("21").sleuthVisited = true;
        town.standAt("22");
        town.stage->pointerMoved(town.onStage(Town::ATTIC_DOOR));
        town.savePicture(std::string("map-dark") + size);
        const Rect panel = town.find("locationDisplay")->measuredInParent();
        // The panel has to keep clear of the 136 units at either side, where the corner buttons
        // are, in the small window, too.
        EXPECT_TRUE(panel.x > 136 && panel.right() < width - 136 && panel.bottom() < height - 64);
    }
}
