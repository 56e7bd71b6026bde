// Tests of zooming and dragging the map, with a mouse and with fingers.
#include "tests/play/map/town.h"

namespace {

struct MapZoom : testing::Test, Town {
    // Waits until a zoom has ended, and checks that the scale the map has stored is the one its
    // container really has.
    double scaleAtRest() {
        pass(600);
        EXPECT_EQ(map().MapScaleX, container().scaleX());
        return container().scaleX();
    }
    Point corner() const { return {container().x(), container().y()}; }
};

// Compares by distance, because points that went through a zoom and back can differ by rounding.
void expectNear(Point a, Point b) { EXPECT_LT(std::hypot(a.x - b.x, a.y - b.y), 1e-6) << a << " and " << b; }

} // namespace

TEST_F(MapZoom, TheButtonsZoomInStepsUpToTheLimits) {
    leaveTrail(TextEntity::STORY, STORY, CASE_ZOOMIN, 1);
    leaveTrail(TextEntity::STORY, STORY, CASE_ZOOMOUT, 2);
    standAt("11");
    // A step in multiplies by 1.25 and a step out by 0.75. These factors are exact in binary, so
    // the results can be compared with EXPECT_EQ. The seventh step would give about 4.77 and is
    // cut to the limit, 4.
    for (double scale : {1.25, 1.5625, 1.953125, 2.44140625, 3.0517578125, 3.814697265625, 4.0, 4.0}) {
        click("Zoom in");
        EXPECT_EQ(scaleAtRest(), scale);
    }
    click("Zoom out");
    EXPECT_EQ(scaleAtRest(), 3);
    // The scripts have counted seven steps in and one out. The eighth click on "Zoom in" did nothing, because
    // the button was disabled.
    EXPECT_EQ(trail->currentvalue, 11111112);
    EXPECT_EQ(inMiddleOfView(), QUAY);
    EXPECT_EQ(find("Zoom in")->opacity(), 1);
    doubleClick("Zoom out");
    EXPECT_EQ(scaleAtRest(), 3 * 0.75 * 0.75) << "both clicks count, however quickly they follow each other";
    click("main_map");
    pass(600);
    doubleClick("Zoom in");
    EXPECT_EQ(scaleAtRest(), 3 * 0.75 * 0.75 * 1.25 * 1.25)
        << "both clicks count even if the first one closes a menu";

    // A step out from 0.3 would give 0.225, which is below the lower limit, 0.25.
    screen().displayGameMap("1", 0.3, 0.3);
    click("Zoom out");
    EXPECT_EQ(scaleAtRest(), 0.25);
    EXPECT_EQ(find("Zoom out")->opacity(), 0.5);
}

TEST_F(MapZoom, WheelAndDoubleClickZoomAroundThePointer) {
    standAt("11");
    const Point pointer = onStage(FIELD);
    stage->wheelTurned(pointer, 3);
    EXPECT_EQ(scaleAtRest(), 1.25);
    // The size of the turn doesn't matter: 3 here and 1 in the next test both zoom in by one step,
    // and 0 zooms out by one.
    stage->wheelTurned(pointer, 0);
    EXPECT_EQ(scaleAtRest(), 0.9375);
    doubleClick(pointer);
    EXPECT_EQ(scaleAtRest(), 0.9375 * 1.75);
    expectNear(onStage(FIELD), pointer);
    EXPECT_NEAR(marker("12")->width(), 18, 1e-6);

    // This point belongs to a neighbourhood, where a double click doesn't zoom.
    const Point neighbourhood = onStage({950, 650});
    doubleClick(neighbourhood);
    EXPECT_EQ(scaleAtRest(), 0.9375 * 1.75);
}

TEST_F(MapZoom, QuickZoomStepsAddUp) {
    standAt("11");
    const Point pointer = onStage(FIELD);
    // The next notch comes after 40 ms, while the zoom is still running. Each one has to multiply
    // the scale that the zoom is heading for, not the one reached so far: 1.25 to the fourth power
    // is 2.44140625.
    for (int notch = 0; notch < 4; ++notch, pass(40)) stage->wheelTurned(pointer, 1);
    EXPECT_EQ(scaleAtRest(), 2.44140625);
    expectNear(onStage(FIELD), pointer);
    for (int times = 0; times < 4; ++times, pass(40)) click("Zoom out");
    EXPECT_EQ(scaleAtRest(), 2.44140625 * 0.5625 * 0.5625);
    // Four single clicks make two double clicks, so the scale grows by 1.75 twice.
    for (int half = 0; half < 4; ++half, pass(40)) pressAndRelease(*stage, pointer);
    EXPECT_EQ(scaleAtRest(), 2.44140625 * 0.5625 * 0.5625 * 1.75 * 1.75);
}

TEST_F(MapZoom, APinchZoomsAroundTheFingersAndIsNoClick) {
    Global::isMobile = true;
    standAt("11");
    // The first finger begins and ends on the house. A click there would open the map of the house, but a
    // pinch isn't a click.
    const Point between{HOUSE.x + 50, HOUSE.y}, middle = onStage(between);
    // The scale follows the distance between the fingers: from 100 to 200 doubles it.
    pinch(middle, 100, 200);
    EXPECT_NEAR(scaleAtRest(), 2, 1e-9);
    expectNear(onStage(between), middle);
    EXPECT_EQ(map().currentMapID, "1");
    EXPECT_TRUE(find("locationDisplay")->isVisible());

    // One finger can drag the map after a pinch, and the pinched scale doesn't distort the
    // distance.
    drag({600, 300}, {580, 300});
    expectNear(onStage(between), {middle.x - 20, middle.y});

    standAt("21");
    pinch(onStage({500, 200}), 200, 100); // in the dark part of the map
    EXPECT_NEAR(scaleAtRest(), 0.5, 1e-9);
}

TEST_F(MapZoom, ADragOfMoreThanTenUnitsIsNoClick) {
    const struct {
        const char* start;
        Point grip;
    } cases[] = {{"11", {INN.x + 4, INN.y - 4}}, {"11", HOUSE}, {"21", STUDY_DOOR}};
    for (const auto& [start, grip] : cases)
        for (double way : {11, 10}) {
            standAt(start);
            // Joins both ids because the clicks have different effects: the house changes the map,
            // while the inn and the door change the location.
            const Text before = map().currentMapID + sleuth->locationId;
            const Point from = onStage(grip), to{from.x + way, from.y};
            drag(from, to);
            EXPECT_EQ(map().currentMapID + sleuth->locationId == before, way > 10) << grip;
            // The map has moved the whole way, including the first ten units, during which it
            // could still have been a click.
            if (way > 10) expectNear(onStage(grip), to);
        }
}

TEST_F(MapZoom, TheEdgesOfAWideMapCannotBeDraggedIntoView) {
    standAt("11");
    EXPECT_EQ(corner(), (Point{-360, -432}));
    // `drag` moves the pointer right in four steps of 200. Only the first step moves the map to the right,
    // because the second would bring the map's left edge into view.
    drag({300, 200}, {1100, 240});
    // The axes are limited separately: x stops after one step, at -360 + 200 = -160, while y takes
    // all four steps of 10, from -432 to -392.
    EXPECT_EQ(corner(), (Point{-160, -392}));
    EXPECT_EQ((Point{map().MapPositionX, map().MapPositionY}), corner());

    // The house's map is narrower than the view, so the limit for wide maps doesn't apply to it.
    standAt("21");
    const Point before = corner(), grip = onStage({100, 300});
    drag(grip, {grip.x - 480, grip.y}); // so fast that the pointer leaves the lit room
    EXPECT_EQ(corner(), (Point{before.x - 480, before.y}));
}

TEST_F(MapZoom, ADragHidesTheLocationPanelAndEndsAtTheNavigationBar) {
    standAt("11");
    stage->pointerPressed({400, 200});
    for (const Point place : {middleOnStage(find("main_sleuth")), Point{-20, 300}}) {
        stage->pointerMoved(place);
        EXPECT_FALSE(find("locationDisplay")->isVisible())
            << "neither a button over the map nor the window's edge ends the drag";
    }
    const Point dragged = corner();
    stage->pointerMoved({400, 30});
    EXPECT_TRUE(find("locationDisplay")->isVisible());
    // The button is still pressed, but returning from the navigation bar doesn't resume the drag.
    stage->pointerMoved({400, 300});
    EXPECT_EQ(corner(), dragged);
}

TEST_F(MapZoom, ARedrawKeepsAGivenPositionUnlessACoordinateIsZero) {
    standAt("11");
    map().centerMapOnPoint(INN);
    // The map is still on its way to the inn. The redraw has to end that movement, or the map
    // would leave the given position during the wait.
    map().clearAndDrawEverything(-100, -50);
    pass(1100);
    EXPECT_EQ(corner(), (Point{-100, -50}));
    // A zero coordinate counts as no position, so the map is centred on the sleuth instead and the
    // -50 is ignored.
    map().clearAndDrawEverything(0, -50);
    EXPECT_EQ(inMiddleOfView(), QUAY);
}

TEST_F(MapZoom, AZoomStopsWhenAnotherMapIsShown) {
    // The script runs as the zoom begins and moves the sleuth to the house, so the zoom of the
    // town's map must not carry over to the new map.
    addScript(TextEntity::STORY, STORY, CASE_ZOOMIN, "Effects.movePlayer(21)");
    standAt("11");
    stage->wheelTurned(onStage(FIELD), 3);
    EXPECT_EQ(map().currentMapID, "2");
    pass(1100);
    EXPECT_EQ(scaleAtRest(), 1);

    stage->wheelTurned(onStage({100, 300}), -3);
    // Removes the map in the middle of a zoom. No timer may be left that would go on zooming it.
    stage->removeChildren();
    pass(20);
    EXPECT_EQ(nextTimerDue(), INFINITY);
}
