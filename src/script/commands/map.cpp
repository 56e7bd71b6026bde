// Script commands for the map: they move the sleuth and the view, show and hide maps, and tell scripts about
// the latest move.
#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "case/state/arrival.h"
#include "case/state/map_instance.h"
#include "core/current_play.h"
#include "core/report.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/state_machine.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/upper_layers.h"

namespace {

void refreshMap() {
    if (!UpperLayers::isMapShown()) return;
    TRACE("");
    UpperLayers::refreshMap();
}

void movePlayer(const Text& id) {
    auto location = Location::getLocationByID(id);
    if (!location) {
        Global::ReportError(Error("Location To Move Player To Does Not Exist."), "LuaScriptUtility",
                            "movePlayer()");
        return TRACE("Returning: null location.");
    }
    // Authors can create a script that copies the progress of one play into another. Such a script puts the
    // sleuth at the location at once, because a normal move would run the story's scripts.
    StateMachine::isRestoring() ? arriveAt(*Global::sleuthToPlayAs, id) : UpperLayers::movePlayer(id);
    TRACE("Moving player to: ", location->shownName(), ".");
}

void centerOnPlayer() {
    TRACE("Centering on player.");
    UpperLayers::centerOnSleuth();
}

void centerOnMapCoordinate(int x, int y) {
    TRACE("");
    UpperLayers::centerMapOnPoint(x, y);
}

void setMapHidden(bool isHidden, const Text& id) {
    if (!MapData::getMapDictionary(id)) return;
    auto map = MapInstance::getMapInstance(id);
    map->ishidden = isHidden;
    make<UserMapInstanceUpdate>(*map)->runServerCall();
    UpperLayers::clearAndDrawEverything();
}

// --- the latest move ---

int isEndOfMove(const Text* end, const char* kind, const Text& id) {
    TRACE("Returned: ", kind, id == *end ? " did match. " : " did not match. ");
    return id == *end;
}

int isNeighbourhoodChanging() {
    const Text &from = Global::PrevNeighbourhoodID, &to = Global::NextNeighbourhoodID;
    if (from == to)
        TRACE("Returned: neighbourhoods have not changed from ", from, ". ");
    else
        TRACE("Returned: neighbourhoods have changed from ", from, " to ", to, ". ");
    return from != to;
}

} // namespace

Commands mapCommands() {
    constexpr CommandOptions ofMove{.gap = ""};
    return {
        {"refreshMap", refreshMap, errorEndsScript},
        {"movePlayer", movePlayer},
        {"centerOnPlayer", centerOnPlayer, errorEndsScript},
        {"centerOnMapCoordinate", centerOnMapCoordinate, errorEndsScript},
        {"showMap", {setMapHidden, false}, errorEndsScript},
        {"hideMap", {setMapHidden, true}, errorEndsScript},
        {"isPreviousNeighbourhood", {isEndOfMove, &Global::PrevNeighbourhoodID, "neighbourhoods"}, ofMove},
        {"isNextNeighbourhood", {isEndOfMove, &Global::NextNeighbourhoodID, "neighbourhoods"}, ofMove},
        {"isPreviousLocation", {isEndOfMove, &Global::PrevLocationID, "location"}, ofMove},
        {"isNextLocation", {isEndOfMove, &Global::NextLocationID, "location"}, ofMove},
        {"isNeighbourhoodChanging", isNeighbourhoodChanging, ofMove.reportedAs("isNeighbourhoodChanging")},
        {"getLocationDistance", Global::LocationDistance, {.failureResult = -1}},
    };
}
