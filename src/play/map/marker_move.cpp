// Moves the sleuth to a location, as a click on the location's marker does. A MarkerMove is one such move.
// The MarkerMove belongs neither to the marker nor to the map, because scripts can replace both during the
// move.
#include "analytics/analytic_data.h"
#include "case/model/journal_action.h"
#include "case/model/map/location.h"
#include "case/state/arrival.h"
#include "case/state/journal_entry.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/stage.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/upper_layers.h"

namespace {

bool isStopped() { return Switches::move.stopSleuthMovement; }

// If the location is an entrance to another map, returns the location where the sleuth arrives there. Empty
// for any other location.
Text startWithin(const Text& locationID) {
    const auto place = Location::getLocationByID(locationID);
    const auto entrance = NestedLocation::getNestedLocDictByID(locationID);
    const bool leadsOn =
        place && place->isNestedLocation && entrance && Location::getLocationByID(entrance->startLocationID);
    return leadsOn ? entrance->startLocationID : Text();
}

class MarkerMove : public Object {
public:
    void build(const Text& locationID) {
        destination = locationID;
        inside = startWithin(locationID);
    }
    void begin();
    // Moves the sleuth, even if a script stops the move. If the scripts of the move have to wait because
    // another script is still running, the sleuth arrives before they run.
    void force();

private:
    using Step = void (MarkerMove::*)();
    Callback then(Step step) { return {hold(this), &MarkerMove::runStep, step}; }
    void runStep(Step step);

    void postMoveScriptMovement();
    void postLocationScript();
    void arrive();

    Text destination, inside;
    bool hasArrived = false;
    const Moves::ThisMove move;
};

void MarkerMove::runStep(Step step) {
    if (!move.isOver()) guarded("UI.LocationMarker", "gameMovement", [&] { (this->*step)(); });
}

void MarkerMove::begin() {
    const auto ofStory = InGameScript::ofStory(CASE_MOVE);
    Moves::begin(move, move.sleuth->locationId, destination);
    if (!isStopped() && !move.isOver()) Moves::run(ofStory, then(&MarkerMove::postMoveScriptMovement));
}

void MarkerMove::force() {
    begin();
    if (!move.isOver() && !hasArrived) arrive();
}

void MarkerMove::postMoveScriptMovement() {
    if (isStopped()) return;
    if (!hasArrived) move.sleuth->locationId = destination;
    Global::logAction(JournalAction::ACTION_MOVED_TO, TextEntity::LOCATION, destination);
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Map_Screen_Location_Markers_Move_To_Location,
                  destination, "MAPmove");
    Moves::run(Moves::scriptOfLocation(destination), then(&MarkerMove::postLocationScript));
}

// Finishes the move after the destination's script has run.
void MarkerMove::postLocationScript() {
    // The destination's script can't stop the move any more, because the sleuth is already there. It only
    // keeps the sleuth from going on to the location inside.
    if (isStopped()) inside = "";
    hasArrived ? UpperLayers::refreshMap() : arrive();
    if (!inside.empty()) Moves::run(Moves::scriptOfLocation(inside), {&UpperLayers::refreshMap});
}

void MarkerMove::arrive() {
    hasArrived = true;
    if (!inside.empty()) countAsVisited(destination, *move.sleuth);
    arriveAt(*move.sleuth, inside.empty() ? destination : inside);
}

} // namespace

bool Moves::isStandingAt(const Text& locationID) {
    return locationID == here() && startWithin(locationID).empty();
}

void Moves::gameMovement(const Text& locationID) {
    if (isStandingAt(locationID)) return Global::stage->forgetClick();
    guarded("UI.LocationMarker", "gameMovement", [&] { make<MarkerMove>(locationID)->begin(); });
}

void Moves::goAndCentre(const Text& locationID) {
    isStandingAt(locationID) ? UpperLayers::showSleuth() : gameMovement(locationID);
}

void UpperLayers::movePlayer(const Text& locationID) {
    if (Moves::isStandingAt(locationID)) {
        // If a move to another location is under way, cancel it, because the sleuth has to stay here. A new
        // ThisMove cancels the sleuth's earlier move.
        if (Global::NextLocationID != locationID) Moves::ThisMove();
        return arriveAt(*Global::sleuthToPlayAs, locationID);
    }
    const auto map = GameMap::shown();
    const bool changesMap = map && map->currentMapID != Moves::mapOf(locationID);
    make<MarkerMove>(locationID)->force();
    // If the move has led to another map, leave out its remaining steps, such as the destination's script.
    // Keep this, because stories on other servers may count on it.
    if (changesMap) Switches::move.stopSleuthMovement = true;
}
