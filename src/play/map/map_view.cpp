// The view of the map: drawing its layers, the location panel, and what stays in place when the map moves.
#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "core/async_asset_loader.h"
#include "core/global.h"
#include "core/report.h"
#include "core/settings.h"
#include "platform/await_pixels.h"
#include "platform/picture.h"
#include "platform/system.h"
#include "platform/timer.h"
#include "platform/tween.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_display_module.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "play/map/next_maps.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/play_ui.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/url.h"

namespace {

constexpr auto PANEL = "locationDisplay";

// A credit that maps must show if their pictures come from a certain source. If several credits apply to a
// map, only the first one is shown.
struct Attribution {
    bool MapData::*applies;
    const char *text, *pageSetting;
};
constexpr Attribution attributions[] = {
    {&MapData::isGoogleMap, "Map data © 2016 Google", "googleMapsTermsPage"},
    {&MapData::isOpenStreetMap, "© OpenStreetMap contributors", "openStreetMapPage"},
};

void openPage(const Text& setting) { System::openAddress(Settings::text(setting.c_str())); }

// Hides or shows two corner buttons: the one for the list of locations, and the one that centres the map on
// the sleuth. Hide them only if the map can't be moved and the sleuth is on it. On any other map, the player
// may need these buttons to get back to the sleuth.
void hideMapButtons(bool hidden) {
    auto& row = *Global::sleuthToPlayAs;
    row.hideSubMapDirectoryButton = row.hideSubMapCenterButton = hidden;
}

void showLocationModuleAgain() {
    if (auto map = GameMap::shown()) map->showLocationModule();
}

// Shows the location panel again after the window that hid it has closed. Waits a moment for this: when
// "removedFromStage" is sent, the window is still on the overlay, and keeps the panel hidden.
void showLocationModuleLater() { after(0, {&showLocationModuleAgain}); }

} // namespace

void GameMap::build(const Text& mapID) {
    name = "gameMap";
    currentMapID = mapID;
    hadView = bool(shown());
    displayNeighbourhoods = Global::DisplayNeighbourhoods;
    on("removedFromStage", {this, &GameMap::stopMovingAndCloseCards});
}

Ref<GameMap> GameMap::shown() {
    auto screen = MainScreenDynamic::shown();
    return screen ? screen->currentGameMap() : nullptr;
}

void GameMap::stopMovingAndCloseCards() {
    dragStop();
    clearAllTooltips();
    if (mapContainer) stopTweens(mapContainer);
}

void GameMap::takeOver(const GameMap& before) {
    displayByLocationType = before.displayByLocationType;
    locationsTypeID = before.locationsTypeID;
    locationTypeImage = before.locationTypeImage;
    if (currentMapID == before.currentMapID) arrow = before.arrow;
}

bool GameMap::isFree() const { return currentMapData && currentMapData->isPointOfView == "0"; }
bool GameMap::isDark() const { return currentMapData && currentMapData->isDarkMap; }

double GameMap::cornerRoom() {
    return Global::mainScreenDynamic ? Global::mainScreenDynamic->getBorderPlusMainButtonWidth() : 0;
}

// --- drawing ---

void GameMap::bounds(double width, double height) {
    guarded("UI/GameMap", "bounds", [&] {
        stageDisplayWidth = width;
        stageDisplayHeight = height;
        draw(Level::build);
    });
}

void GameMap::clearAndDrawEverything(double x, double y) {
    draw(Level::redraw);
    if (!isFree() || hasLeft()) return;
    if (x != 0 && y != 0)
        moveMapTo({x, y});
    else
        centerOnSleuth(false);
}

void GameMap::draw(Level level) {
    if (hasLeft()) return;
    if (level >= Level::redraw) {
        displayMainMap();
        makeRegions();
        makeMarkers();
    }
    if (!mapContainer || !currentMapData) return;
    drawMarkers();
    if (level >= Level::refresh) {
        if (!currentMapData->theMapImage()) fetchGround();
        drawRegions();
        showLocationModule();
        refreshCards();
    }
    if (level >= Level::redraw) coverWithSnapshot();
    if (level >= Level::redraw && !isFree()) {
        centerMapWithinStagePers();
        hideMapButtons(Moves::mapOf(Moves::here()) == currentMapID);
    }
    if (level == Level::build) {
        if (isFree()) hideMapButtons(false);
        if (Global::mainScreenDynamic) Global::mainScreenDynamic->mainOverlay->refreshButtons();
        // Centre the map without a movement. But if the sleuth is on a smaller map inside this one, let the
        // map glide to the place that leads to the smaller map.
        centerOnSleuth(sleuthBelow->isVisible());
        prepareMapsNextTo(*currentMapData);
    }
    if (snapshot) snapshot->moveToTop();
}

void GameMap::displayMainMap() {
    stopMovingAndCloseCards();
    removeChildren();
    toolTipShowing = false;
    gestureZoomStartPoint.reset();
    mapContainer = snapshot = nullptr;
    currentMapData = MapData::getMapDictionary(currentMapID);
    if (!currentMapData) throw Error("The story has no map " + currentMapID.str() + ".");

    mapContainer = make<Display>();
    mapContainer->name = "mapContainer";
    addChild(mapContainer);
    displayGround();
    for (auto layer : {&Layers::neighbourhoods, &Layers::childMaps, &Layers::veils, &Layers::spots,
                       &Layers::doors, &Layers::sleuth, &Layers::markers, &Layers::arrow}) {
        layers.*layer = make<Display>();
        (layers.*layer)->mouseEnabled = false;
        mapContainer->addChild(layers.*layer);
    }
    for (const auto& onlySeen : {layers.veils, layers.sleuth, layers.arrow}) onlySeen->mouseChildren = false;
    darkMapShadow = make<Display>();
    mapContainer->addChild(darkMapShadow);
    if (isDark()) mapContainer->setMask(darkMapShadow);

    mapMask = make<Display>();
    mapMask->drawRect({0, 0, stageDisplayWidth, stageDisplayHeight}, {});
    // A location's card on `mapMask` can cover markers of other locations. Let clicks pass through `mapMask`,
    // so that the player can still click these markers with a mouse.
    mapMask->mouseEnabled = false;
    addChild(mapMask);
    displayWaterMark();
    if (!isFree()) return;
    mapContainer->setScale(MapScaleX, MapScaleY);
    mapContainer->moveTo(MapPositionX, MapPositionY);
    followPointer();
    drawMapSubControls();
}

Rect GameMap::groundOf(const MapData& map) {
    if (auto picture = map.theMapImage()) return {0, 0, double(picture->width), double(picture->height)};
    constexpr double MARGIN = 200;
    Extent places;
    places.add(Point{});
    for (const auto& location : Location::locationDictionary)
        if (location->parentMapID == map.mapID) {
            places.add(Point{double(location->x), double(location->y)});
            places.add(Point{location->x + MARGIN, location->y + MARGIN});
        }
    places.add(Point{MARGIN, MARGIN});
    return places.box();
}

void GameMap::displayGround() {
    ground = groundOf(*currentMapData);
    Ref<Display> image;
    if (auto picture = currentMapData->theMapImage()) {
        image = make<Picture>(picture);
    } else {
        image = make<Display>();
        image->mouseEnabled = false;
        image->drawRect(ground, {.fill = 0x4A4036});
    }
    image->name = "mapImage";
    mapContainer->addChild(image);
}

// Loads the map's picture if the map was drawn without it. The pictures of all maps are loaded when the play
// starts, but this may have failed, or a script may have given the map a new look since then.
void GameMap::fetchGround() {
    if (const Text path = currentMapData->currentEntityGraphic(); path.isSet())
        AsyncAssetLoader::fastLoadAsset(path, 0, 0, {this, &GameMap::groundFetched, path});
}

// Stores the picture that `fetchGround` has loaded, and redraws the map with it. Does nothing if the map is
// already drawn with a picture.
void GameMap::groundFetched(const Text& path, LoadedPicture& picture) {
    // Return if the player already sees the map's picture. Don't use `theMapImage` to find this out: it also
    // returns a picture that is loaded but not drawn yet.
    if (picture.isStandIn || as<Picture>(mapContainer->childNamed("mapImage"))) return;
    MapData::pictures[path] = picture.bitmap;
    // Don't redraw the map yet if a script has given it another look meanwhile, whose picture isn't loaded.
    if (currentMapData->theMapImage()) clearAndDrawEverything(MapPositionX, MapPositionY);
}

// Covers the new map with a snapshot of what the player saw last, until the map's picture is decoded.
// Decoding a large picture takes many frames, and the game must not freeze meanwhile.
void GameMap::coverWithSnapshot() {
    const auto picture = currentMapData->theMapImage();
    if (!std::exchange(hadView, true) || !picture ||
        !awaitPixels(*picture, {this, &GameMap::showNewView, picture}))
        return;
    const double factor = Global::stage->factor();
    const Point corner = toStage({});
    const auto inPixels = [&](double units) { return int(std::round(units * factor)); };
    auto view = make<Bitmap>(inPixels(stageDisplayWidth), inPixels(stageDisplayHeight));
    view->copy(Global::stage->picture(), inPixels(corner.x), inPixels(corner.y), view->width, view->height, 0,
               0);
    snapshot = make<Picture>(view);
    snapshot->setScale(1 / factor);
    addChild(snapshot);
    mapContainer->setOpacity(0);
}

void GameMap::showNewView(const Ref<Bitmap>& ground) {
    if (!snapshot || currentMapData->theMapImage() != ground) return;
    removeChild(std::exchange(snapshot, {}));
    mapContainer->setOpacity(1);
}

// --- what stays in place ---

void GameMap::displayWaterMark() {
    for (const auto& [applies, text, pageSetting] : attributions) {
        if (!((*currentMapData).*applies)) continue;
        auto link = make<URL>(text, Callback{&openPage, pageSetting});
        link->setScale(0.75);
        // Let the box grow if the text needs more room, because it has to be legible.
        const double width = std::max(stageDisplayWidth / 10, link->width() + 20),
                     height = stageDisplayHeight / 20;
        link->moveTo((width - link->width()) / 2, (height - link->height()) / 2);
        auto mark = make<Display>();
        mark->name = "waterMark";
        mark->drawRoundRect({0, 0, width, height}, 5, {.fill = 0xD3D3D3, .opacity = 0.7});
        mark->addChild(link);
        mark->moveTo(stageDisplayWidth - cornerRoom() - width,
                     stageDisplayHeight - height - PlayUI::frameThickness());
        return mapMask->addChild(mark);
    }
}

double GameMap::mapMaskDimensions(const Text& key) const {
    if (key == "WIDTH") return stageDisplayWidth;
    if (key == "HEIGHT") return stageDisplayHeight;
    return key == "MOUSEX" ? pointer().x : 0;
}

void GameMap::showLocationModule() {
    const auto& row = Global::sleuthToPlayAs;
    if (hasLeft() || !mapContainer || !row) return;
    // If the story now hides the panel, remove the open one, because it may name a place that the sleuth has
    // left.
    if (row->hideLocationStatusPanel) return hideLocationModule();
    if (auto screen = MainScreenDynamic::shown(); screen && screen->isLocationPanelHeldAway()) return;
    hideLocationModule();
    auto panel = make<LocationDisplayModule>(row->locationId, stageDisplayWidth - 2 * cornerRoom());
    panel->name = PANEL;
    panel->setVisible(!drag);
    // Usually, put the panel well above the lower edge of the stage. Put it close to this edge in two cases:
    // - The stage is low, so there is too little room further up.
    // - The player can't move the map. Further up, the panel could then cover places of the map that the
    //   player can't drag out from under it.
    const bool isFlat = LocationDisplayModule::isFlat();
    const double height = panel->measured().bottom(), edge = isFlat ? 4 : 10;
    const double y =
        isFlat || !isFree() ? stageDisplayHeight - height - edge : Global::stage->stageHeight - 3 * height;
    panel->moveTo(std::round((Global::stage->stageWidth - panel->measured().right()) / 2), std::round(y));
    addChild(panel);
}

void GameMap::hideLocationModule() { removeChildNamed(PANEL); }

// Hides the location panel, because it would stick out below `window`. Shows the panel again when `window`
// has closed.
void GameMap::hideLocationModuleUnder(Display& window) {
    if (auto map = shown()) map->hideLocationModule();
    window.on("removedFromStage", {&showLocationModuleLater});
}
