// Zooming, dragging and centring a free map, which the player can move. Also fits a fixed view, a map that
// can't be moved, to the screen.
#include "analytics/analytic_data.h"
#include "case/state/in_game_script.h"
#include "core/global.h"
#include "platform/tween.h"
#include "play/map/game_map.h"
#include "play/map/location_display_module.h"
#include "play/map/moves.h"
#include "play/map/texts.h"
#include "play/ui/play_ui.h"
#include "ui/controls/cursor_control.h"

namespace {

constexpr double MAP_ZOOM_MAX_IN = 4, MAP_ZOOM_MAX_OUT = 0.25;
constexpr double MAP_ZOOM_STEP = 0.25, MAP_ZOOM_DOUBLE_CLICK_STEPS = 3;
constexpr double MAP_ZOOM_ANIMATE_TIME = 0.5, CENTRING_TIME = 1; // in seconds

} // namespace

void GameMap::followPointer() {
    mapContainer->clicksOnce = true;
    mapContainer->on("doubleClick", {this, &GameMap::mapDoubleClick});
    mapContainer->on("wheel", {this, &GameMap::zoomMap});
    mapContainer->on("press", {this, &GameMap::dragMap});
    if (!Global::isMobile) return;
    // React to a pinch in the whole view: the point between the two fingers may be beside the map's picture,
    // or in a part of the map that is still hidden from the player.
    clearDrawing();
    drawRect({0, 0, stageDisplayWidth, stageDisplayHeight}, {.fill = 0x000000, .opacity = 0});
    on("pinch", {this, &GameMap::mapContainer_GestureZoom});
}

// --- zooming ---

void GameMap::drawMapSubControls() {
    constexpr double WIDTH = 40, HEIGHT = 82, EDGE = 2;
    auto panel = make<Display>();
    panel->drawRoundRect({0, 0, WIDTH, HEIGHT}, 5, {.fill = 0x333333, .opacity = 0.9});
    for (bool isIn : {true, false}) {
        ButtonData data = PlayUI::textButtonData(
            isIn ? "+" : "-", 0.95 * WIDTH, 0.95 * HEIGHT / 2, {this, &GameMap::zoomButtonClicked, isIn},
            {TextIDs::getText(isIn ? TextIDs::ZoomIn : TextIDs::ZoomOut), ToolTipData::LEFT});
        data.ButtonInactiveAndDefaultPicName = data.ButtonActivePicName = {};
        data.ButtonHighlightAndDefaultColor = 0x1A1212;
        data.ButtonTextSize = TextLibrary::XLARGE;
        data.setRGB_Hex(PlayUI::IVORY);
        auto button = PlayUI::put(*panel, make<Button>(data), (WIDTH - data.ButtonSizeWidth) / 2,
                                  isIn ? EDGE : HEIGHT - EDGE - data.ButtonSizeHeight);
        button->name = data.toolTipData.ToolTipText;
        (isIn ? zoomInButton : zoomOutButton) = button;
    }
    // Keep the panel with the zoom buttons clear of the theme's frame, which lies over the map.
    PlayUI::put(*mapMask, panel, stageDisplayWidth - WIDTH - PlayUI::frameThickness() - EDGE,
                std::round((HEIGHT + cornerRoom()) * 0.8));
}

void GameMap::zoomButtonClicked(bool isIn) {
    sendAnalytics(isIn ? AnalyticsConstants::Dellbrine_Case_Map_Screen_Map_Button_Zoom_In_Button
                       : AnalyticsConstants::Dellbrine_Case_Map_Screen_Map_Button_Zoom_Out_Button,
                  0, "MAPsleuth");
    zoomOneStep(isIn, toStage({stageDisplayWidth / 2, stageDisplayHeight / 2}));
}

void GameMap::zoomMap(PointerEvent& event) { zoomOneStep(event.delta > 0, event.stagePoint); }

void GameMap::zoomOneStep(bool isIn, Point onStage) {
    InGameScript::triggerCaseScript(isIn ? CASE_ZOOMIN : CASE_ZOOMOUT);
    if (!hasLeft()) scaleMap(isIn ? 1 + MAP_ZOOM_STEP : 1 - MAP_ZOOM_STEP, mapContainer->fromStage(onStage));
}

void GameMap::mapDoubleClick(PointerEvent& event) {
    if (event.target != mapContainer) return;
    scaleMap(1 + MAP_ZOOM_STEP * MAP_ZOOM_DOUBLE_CLICK_STEPS, event.in(*mapContainer));
    // Make the stage forget this click. Otherwise the stage could ignore a second double click that follows
    // quickly at the same place.
    stage->forgetClick();
}

void GameMap::mapContainer_GestureZoom(PinchEvent& event) {
    if (event.phase == PinchEvent::Phase::begin) {
        dragStop();
        holdStill();
        gestureZoomStartPoint = event.in(*mapContainer);
    }
    if (!gestureZoomStartPoint) return;
    if (event.phase != PinchEvent::Phase::end) return scaleMap(event.factor, *gestureZoomStartPoint, false);
    gestureZoomStartPoint.reset();
    resizeMarker();
}

// Zooms the map by `factor`, within the limits. The point `about` of the map's picture stays where it is on
// the screen. If an earlier zoom is still moving the map, `factor` is applied to the final scale of that
// zoom, so that several quick steps count in full.
void GameMap::scaleMap(double factor, Point about, bool animate) {
    const double wanted = MapScaleX * factor, sizeBefore = markerSize();
    for (const auto& [button, isAtLimit] : {std::pair(zoomInButton, wanted > MAP_ZOOM_MAX_IN),
                                            std::pair(zoomOutButton, wanted < MAP_ZOOM_MAX_OUT)})
        isAtLimit ? button->disableButton() : button->enableButton();
    MapScaleX = MapScaleY = std::clamp(wanted, MAP_ZOOM_MAX_OUT, MAP_ZOOM_MAX_IN);
    const double growth = MapScaleX - mapContainer->scaleX();
    const Point position{mapContainer->x() - about.x * growth, mapContainer->y() - about.y * growth};
    if (markerSize() != sizeBefore) draw(Level::markers);
    removeAnyDirectoryTooltips();
    if (animate)
        glideTo(position, MAP_ZOOM_ANIMATE_TIME, {this, &GameMap::resizeMarker});
    else
        moveMapTo(position);
}

void GameMap::resizeMarker() {
    holdStill();
    refreshMap();
}

// --- dragging ---

void GameMap::dragMap(PointerEvent& event) {
    if (gestureZoomStartPoint) return;
    if (event.target->name != "locationMarker") CursorControl::changeCursorType("move");
    drag = Drag{event.stagePoint};
    showPanelAndCards(false);
    // Close the directory's card. But if the press is on the card itself, only make the card transparent, and
    // close it at the release. The stage then ignores the second tap of a double tap, which could otherwise
    // send the sleuth to a location behind the card.
    if (event.currentTarget == mapContainer) {
        removeAnyDirectoryTooltips();
    } else {
        stopTweens(event.currentTarget);
        event.currentTarget->setOpacity(0);
    }
    Global::stage->on("move", {this, &GameMap::checkBoundariesAndPosition});
    Global::stage->on("release", {this, &GameMap::dragStop});
}

void GameMap::checkBoundariesAndPosition(PointerEvent& event) {
    if (!drag || event.stagePoint == drag->pointerAt) return;
    // End the drag at the navigation bar, which is above the map. Go on if the pointer crosses a button that
    // lies over the map, or leaves the window.
    if (event.in(*this).y < 0) return dragStop();
    const Point from = std::exchange(drag->pointerAt, event.stagePoint), to = event.stagePoint;
    stage->cancelClickOfDrag();

    const double sizeBefore = markerSize();
    holdStill();
    if (markerSize() != sizeBefore) draw(Level::markers);
    const Rect box = Matrix{MapScaleX, 0, 0, MapScaleY, MapPositionX, MapPositionY}.apply(ground);
    // If the map covers the whole width of the view when the drag begins, don't let any of its edges be
    // dragged into view.
    if (!drag->isHeldAtEdges) drag->isHeldAtEdges = box.x < 0 && box.right() > stageDisplayWidth;
    auto allowed = [&](double way, double start, double end, double view) {
        const bool crosses = way > 0 ? start + way > 0 : end + way < view;
        return *drag->isHeldAtEdges && crosses ? 0 : way;
    };
    moveMapTo({MapPositionX + allowed(to.x - from.x, box.x, box.right(), stageDisplayWidth),
               MapPositionY + allowed(to.y - from.y, box.y, box.bottom(), stageDisplayHeight)});
}

void GameMap::dragStop() {
    if (!std::exchange(drag, {})) return;
    Global::stage->off("move", {this, &GameMap::checkBoundariesAndPosition});
    Global::stage->off("release", {this, &GameMap::dragStop});
    showPanelAndCards(true);
    removeAnyDirectoryTooltips();
    CursorControl::resetCursorToDefault();
}

void GameMap::showPanelAndCards(bool visible) {
    if (auto panel = childNamed("locationDisplay")) panel->setVisible(visible);
    for (const auto& card : cards)
        if (card) card->setVisible(visible);
    if (visible) refreshCards(); // puts each card beside what it describes, which has moved with the map
}

// --- moving the map, which also gets the scale MapScaleX, MapScaleY ---

void GameMap::moveMapTo(Point position) {
    stopTweens(mapContainer);
    mapContainer->setScale(MapScaleX, MapScaleY);
    mapContainer->moveTo(MapPositionX = position.x, MapPositionY = position.y);
}

void GameMap::glideTo(Point position, double seconds, const Callback& ended) {
    const Ref<Display>& map = mapContainer;
    tween(map, Property::x, map->x(), position.x, seconds, Easing::strongOut, ended);
    tween(map, Property::y, map->y(), position.y, seconds, Easing::strongOut);
    tween(map, Property::scaleX, map->scaleX(), MapScaleX, seconds, Easing::strongOut);
    tween(map, Property::scaleY, map->scaleY(), MapScaleY, seconds, Easing::strongOut);
}

// Stops a moving map where it is now, and stores its scale and position.
void GameMap::holdStill() {
    MapScaleX = mapContainer->scaleX();
    MapScaleY = mapContainer->scaleY();
    moveMapTo({mapContainer->x(), mapContainer->y()});
}

void GameMap::tweenFinished() {
    holdStill();
    fadeInDirectoryCard();
}

// --- centring ---

void GameMap::centerMapOnPoint(Point point, bool animate) {
    if (!isFree() || hasLeft()) return;
    removeAnyDirectoryTooltips();
    const Point position{stageDisplayWidth / 2 - MapScaleX * point.x,
                         stageDisplayHeight / 2 - MapScaleY * point.y};
    if (animate)
        glideTo(position, CENTRING_TIME, {this, &GameMap::tweenFinished});
    else
        moveMapTo(position);
}

void GameMap::centerOnMap(bool animate) { centerMapOnPoint(ground.middle(), animate); }

void GameMap::centerOnSleuth(bool animate) {
    if (auto place = placeOfSleuth()) centerMapOnPoint(centreForSleuthAt(*place), animate);
}

// Returns the point on which to centre the map for a sleuth at `point`. On a low screen, this point is a bit
// above the sleuth. Otherwise the navigation bar could hide the name of the place, which is often above the
// place.
Point GameMap::centreForSleuthAt(Point point) const {
    constexpr double SHARE = 0.1;
    return {point.x,
            point.y - (LocationDisplayModule::isFlat() ? SHARE * stageDisplayHeight / MapScaleY : 0)};
}

void GameMap::centerMapWithinStagePers() {
    const double scale = std::min(stageDisplayWidth / ground.width, stageDisplayHeight / ground.height);
    mapContainer->setScale(scale);
    mapContainer->moveTo(stageDisplayWidth / 2 - scale * (ground.x + ground.width / 2),
                         stageDisplayHeight / 2 - scale * (ground.y + ground.height / 2));
}
