// Clicks on doors and on hover spots, which are things to look at in a room. A move through a door isn't
// the same as a click on a location's marker. For example:
// - The move adds no line to the journal.
// - The destination's script runs before the sleuth is there.
#include "case/model/map/door_data.h"
#include "case/model/map/map_region_data.h"
#include "case/model/map/room_hover.h"
#include "case/state/arrival.h"
#include "platform/stage.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/model/upper_layers.h"

void GameMap::beginDoorMovement(const Ref<MapRegionData>& region) {
    const Text from = Moves::here();
    const bool isForward = from == region->sourcePoint;
    if (!isForward && from != region->targetPoint) return stage->forgetClick();
    const Text& destination = isForward ? region->targetPoint : region->sourcePoint;
    const auto door = DoorData::getDoorByID(region->regionID);
    bool& isStopped = Switches::move.stopSleuthMovement;

    const Moves::ThisMove move;
    Moves::begin(move, from, destination);
    if (!Moves::flagAllows(door->useableFlagID, door->invertUsableFlag).value_or(true)) isStopped = true;
    // Run these two scripts even if the door is locked, so that the story can react to the click.
    if (!move.isOver())
        Moves::run(Moves::scriptOfState(TextEntity::ROOMDOOR, door->doorID, InGameScript::ROOMDOOR_DEFAULT));
    if (!move.isOver()) InGameScript::triggerCaseScript(CASE_MOVE);
    const bool isLocked = std::exchange(isStopped, false);
    if (move.isOver()) return;

    // Whether the player has clicked the door on another map than the one where the sleuth is. For example,
    // the sleuth is in a house, and the player clicks the front door on the map of the street. The sleuth
    // then doesn't go through the door. Instead, the game shows the sleuth's map, unless the door is locked
    // or a script has stopped the move.
    const bool isSeenFromOutside = Moves::mapOf(from) != currentMapID;
    if (isLocked || (!isForward && door->isOneWayDoor) || isSeenFromOutside) {
        make<SvrSleuthInstanceUpdate>(*move.sleuth)->runServerCall();
        if (isSeenFromOutside && !isLocked) UpperLayers::showSleuth();
        return;
    }
    Moves::run(Moves::scriptOfLocation(destination));
    if (!std::exchange(isStopped, false) && !move.isOver()) arriveAt(*move.sleuth, destination);
}

// Returns a visible door that leads from the sleuth's room to another room. Empty if there is none, or if the
// other room is dark.
Ref<MapRegionSprite> GameMap::doorTo(const Text& roomID) const {
    if (isDark() && !Moves::isLit(roomID)) return {};
    for (const auto& shape : layers.doors->children()) {
        const auto door = as<MapRegionSprite>(shape);
        const MapRegionData& region = *door->doorDataVar;
        const auto& [from, to] = std::tie(region.sourcePoint, region.targetPoint);
        if (door->isVisible() && ((from == Moves::here() && to == roomID) ||
                                  (to == Moves::here() && from == roomID &&
                                   !DoorData::getDoorByID(region.regionID)->isOneWayDoor)))
            return door;
    }
    return {};
}

void GameMap::RoomHoverClicked(const Ref<MapRegionData>& region) {
    const auto spot = RoomHover::getRoomHoverByID(region->regionID);
    if (Moves::here() != region->roomHoverLocation) {
        // The player sees a thing or a person in the next room. Go there, as at a click on the door.
        const auto door = doorTo(region->roomHoverLocation);
        return door ? beginDoorMovement(door->doorDataVar) : stage->forgetClick();
    }
    if (!Moves::flagAllows(spot->useableFlagID, spot->invertUsableFlag).value_or(true))
        return stage->forgetClick();
    Global::mainScreenDynamic->mainOverlay->unfinishedQuiz = {};
    Moves::run(
        Moves::scriptOfState(TextEntity::ROOMHOVER, spot->roomHoverID, InGameScript::ROOMHOVER_DEFAULT));
}
