// What the commands of scripts ask of the map. Without a map, only a move does anything.
#include "case/model/text_entity.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "script/screens.h"

namespace {

// Each command looks up the current map afresh through `askMap` and forwards its arguments to one
// method of `GameMap`, so nothing here holds on to a map between commands. `switchToMap` goes
// through the main screen instead, because it replaces the map.
template <class... P, class... A> void askMap(void (GameMap::*method)(P...), const A&... arguments) {
    if (auto map = GameMap::shown()) ((*map).*method)(arguments...);
}

} // namespace

namespace ScriptScreens {

bool isMapShown() { return bool(GameMap::shown()); }
void refreshMap() { askMap(&GameMap::refreshMap); }
void clearAndDrawLocMarkers() { askMap(&GameMap::clearAndDrawLocMarkers); }
// Two zeros mean that no position is given: a free map then centres on the sleuth at once, without
// gliding.
void clearAndDrawEverything() { askMap(&GameMap::clearAndDrawEverything, 0, 0); }
void centerOnSleuth() { askMap(&GameMap::centerOnSleuth, true); }
// The point is in pixels of the map's picture. At scale 2 in a view 1000 wide, x = 300 puts the
// map at 500 - 600 = -100.
void centerMapOnPoint(int x, int y) { askMap(&GameMap::centerMapOnPoint, Point{double(x), double(y)}, true); }
void showLocationModule() { askMap(&GameMap::showLocationModule); }
// This only stores the arrow, which appears when `drawMarkers` next runs. Angle 0 puts it to the
// right of the marker, 90 below it.
void addMapArrow(const Text& locationID, int angle) { askMap(&GameMap::addMapArrow, locationID, angle); }
void deleteMapArrow() { askMap(&GameMap::deleteMapArrow); }
void gameMovement(const Text& locationID) { LocationMarker::gameMovement(locationID); }

// A kind that isn't in this table refreshes nothing.
void refreshTooltip(int entityKind) {
    for (const auto& [kind, refresh] : {std::pair(TextEntity::LOCATION, &GameMap::refreshLocationTooltip),
                                        std::pair(TextEntity::NEIGHBOURHOOD, &GameMap::refreshNeighbourhoodTooltip),
                                        std::pair(TextEntity::ROOMDOOR, &GameMap::refreshRoomDoorTooltip),
                                        std::pair(TextEntity::ROOMHOVER, &GameMap::refreshRoomHoverTooltip)})
        if (kind == entityKind) askMap(refresh);
}

bool switchToMap(const Text& mapID) {
    const auto screen = MainScreenDynamic::shown();
    if (!screen) return false;
    // Return before `displayGameMap`, so that the open map keeps its zoom and position.
    if (auto map = screen->currentGameMap(); map && map->currentMapID == mapID) return false;
    screen->displayGameMap(mapID);
    return true;
}

} // namespace ScriptScreens
