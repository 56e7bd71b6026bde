/*
 * Looks up facts about locations, picks scripts by the current state of the case, and tells
 * whether a move still counts. A move takes its number from a counter kept for its sleuth, and it
 * is over once that counter has gone on. `begin` stores both ends of the move before it runs
 * scripts. Its caller then has to check both the stop switch and `isOver`, because a script can
 * stop the move or start another.
 */
#include "play/map/moves.h"

#include "case/model/map/location.h"
#include "case/state/case_state_instance.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"

#include <map>

Text Moves::here() { return Global::sleuthToPlayAs ? Global::sleuthToPlayAs->locationId : "0"; }

Text Moves::mapOf(const Text& locationID) {
    auto location = Location::getLocationByID(locationID);
    return location ? location->parentMapID : Text();
}

std::optional<Point> Moves::pointOf(const Text& locationID) {
    auto location = Location::getLocationByID(locationID);
    if (!location) return {};
    return Point{double(location->x), double(location->y)};
}

bool Moves::isLit(const Text& locationID) {
    auto instance = LocationInstance::getLocationInstanceById(locationID);
    return (instance && instance->sleuthVisited) || locationID == here();
}

std::optional<bool> Moves::flagAllows(const Text& flagID, bool isInverted) {
    auto flag = ScriptFlagInstance::getFlagInstanceByID(flagID);
    if (!flag) return {};
    // A value other than 0 and 1, such as 2, allows it with either setting of `isInverted`.
    return flag->currentvalue != int(isInverted);
}

Ref<InGameScript> Moves::scriptOfState(int kind, const Text& id, int hook) {
    auto row = CaseStateInstance::getCaseStateInstanceByID(kind, id);
    return row ? InGameScript::getInGameScripts(kind, id, hook, row->CurrentState) : nullptr;
}

Ref<InGameScript> Moves::scriptOfLocation(const Text& locationID) {
    auto row = LocationInstance::getLocationInstanceById(locationID);
    return row ? InGameScript::getInGameScripts(TextEntity::LOCATION, locationID,
                                                InGameScript::LOCATION_DEFAULT, row->currentState)
               : nullptr;
}

void Moves::run(const Ref<InGameScript>& script, const Callback& whenDone) {
    // A missing script must still lead to `whenDone`, or a move would end at the first location
    // without a script.
    if (!script) return whenDone();
    LuaScriptUtility::runInGameScript(script, whenDone);
}

// --- moves ---

namespace {

OfPlay<std::map<const SleuthInstance*, unsigned>> latestMoves;

} // namespace

// `sleuth` has to stay declared before `number`, which uses it. A sleuth's first move gets 1 and
// the next gets 2, so the first is then over because 2 != 1.
Moves::ThisMove::ThisMove() : sleuth(Global::sleuthToPlayAs), number(++latestMoves[sleuth.get()]) {}

bool Moves::ThisMove::isOver() const { return play.isOver() || latestMoves[sleuth.get()] != number; }

void Moves::begin(const ThisMove& move, const Text& from, const Text& to) {
    if (const auto screen = MainScreenDynamic::shown()) screen->mainOverlay->unfinishedQuiz = {};
    const auto start = Location::getLocationByID(from), end = Location::getLocationByID(to);
    Global::ResetMoveIDs();
    if (start) {
        Global::PrevLocationID = from;
        Global::PrevNeighbourhoodID = start->cityNeighbourhoodID;
    }
    if (end) {
        Global::NextLocationID = to;
        Global::NextNeighbourhoodID = end->cityNeighbourhoodID;
    }
    // Clear the switch before the early return and before the scripts. `movePlayer` can leave it
    // true, and that would stop this move too.
    Switches::move.stopSleuthMovement = false;
    if (!start) return;
    // Choose both scripts before the map's script runs, because it may change the state of the neighbourhood.
    const auto map = MapInstance::getMapInstance(start->parentMapID);
    const auto ofMap = InGameScript::getInGameScripts(
        TextEntity::MAP, start->parentMapID, InGameScript::MAP_MOVE, map ? map->currentMoveState : "0");
    const auto ofNeighbourhood = scriptOfState(TextEntity::NEIGHBOURHOOD, start->cityNeighbourhoodID,
                                               InGameScript::NEIGHBOURHOOD_MOVE);
    run(ofMap);
    // The map's script may have begun another move of the same sleuth, so checking the switch
    // alone isn't enough.
    if (!Switches::move.stopSleuthMovement && !move.isOver()) run(ofNeighbourhood);
}
