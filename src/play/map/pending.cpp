// later: map (this file goes when the map draws itself)
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"

// Stores the id that `UpperLayers::movePlayer` compares with the destination's map to tell whether
// a move changes maps.
void GameMap::build(const Text& mapID) { currentMapID = mapID; }
// Null if no main screen is shown, so callers have to check the result.
Ref<GameMap> GameMap::shown() {
    auto screen = MainScreenDynamic::shown();
    return screen ? screen->currentGameMap() : nullptr;
}
void GameMap::takeOverLocationType(const GameMap&) {}
void GameMap::bounds(double, double) {}
void GameMap::clearAndDrawEverything(double, double) {}
void GameMap::draw(Level) {}
void GameMap::showLocationModule() {}
void GameMap::centerMapOnPoint(Point, bool) {}
void GameMap::centerOnMap(bool) {}
void GameMap::centerOnSleuth(bool) {}
