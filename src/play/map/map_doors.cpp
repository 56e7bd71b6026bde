// Clicks on doors and hover spots. Unlike a move over a marker, one through a door is over when its click
// is: it leaves no line in the journal, and the destination's script is asked before the sleuth goes.
#include "case/model/map/door_data.h"
#include "case/model/map/map_region_data.h"
#include "case/model/map/room_hover.h"
#include "core/current_play.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "script/switches.h"

void GameMap::beginDoorMovement(const Ref<MapRegionData>& region) {
    const Text from = Moves::here();
    const ThisPlay play;
    if (from != region->sourcePoint && from != region->targetPoint) return;
    const auto door = DoorData::getDoorByID(region->regionID);
    bool& isStopped = Switches::move.stopSleuthMovement;

    Moves::leave(from, from == region->sourcePoint ? region->targetPoint : region->sourcePoint);
    if (play.isOver()) return;
    if (!Moves::flagAllows(door->useableFlagID, door->invertUsableFlag).value_or(true)) isStopped = true;
    // These two run for a locked door as well, so that it can answer.
    Moves::run(Moves::scriptOfState(TextEntity::ROOMDOOR, door->doorID, InGameScript::ROOMDOOR_DEFAULT));
    if (!play.isOver()) InGameScript::triggerCaseScript(CASE_MOVE);
    if (std::exchange(isStopped, false) || play.isOver()) return Moves::saveSleuth(play);

    // The scripts may have put the sleuth elsewhere.
    const bool isForward = Moves::here() == region->sourcePoint;
    const Text &start = isForward ? region->sourcePoint : region->targetPoint,
               &destination = isForward ? region->targetPoint : region->sourcePoint;
    if ((isForward || !door->isOneWayDoor) && showsMarkerOf(start)) {
        Moves::run(Moves::scriptOfLocation(destination));
        if (std::exchange(isStopped, false) || play.isOver()) return;
        stepInto(destination);
    }
    Moves::saveSleuth(play);
}

void GameMap::stepInto(const Text& locationID) {
    Moves::putSleuthAt(locationID);
    Moves::visit(locationID);
    auto map = shown();
    if (map && map->currentMapID == Moves::mapOf(locationID)) {
        map->clearAllTooltips(); // the door glides away from under the pointer
        map->centerOnSleuth();
        map->refreshMap();
    } else if (auto screen = MainScreenDynamic::shown()) {
        screen->displayGameMap();
    }
}

void GameMap::RoomHoverClicked(const Ref<MapRegionData>& region) {
    const auto spot = RoomHover::getRoomHoverByID(region->regionID);
    if (Moves::here() != region->roomHoverLocation ||
        !Moves::flagAllows(spot->useableFlagID, spot->invertUsableFlag).value_or(true))
        return;
    Moves::run(
        Moves::scriptOfState(TextEntity::ROOMHOVER, spot->roomHoverID, InGameScript::ROOMHOVER_DEFAULT));
}
