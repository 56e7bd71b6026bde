// A move over a marker. Each stage follows a script, which may wait in the queue, redraw the map or show
// another one. So a move belongs to no marker and no map, and is held until it is over.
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

// Where an entrance leads; empty for any other place.
Text startWithin(const Text& locationID) {
    const auto place = Location::getLocationByID(locationID);
    const auto entrance = NestedLocation::getNestedLocDictByID(locationID);
    const bool leadsOn =
        place && place->isNestedLocation && entrance && Location::getLocationByID(entrance->startLocationID);
    return leadsOn ? entrance->startLocationID : Text();
}

bool isStandingAt(const Text& locationID) {
    return locationID == Moves::here() && startWithin(locationID).empty();
}

class MarkerMove : public Object {
public:
    void build(const Text& locationID) {
        destination = locationID;
        inside = startWithin(locationID);
    }
    void begin();
    // The scripts are heard, but the sleuth arrives whatever they say. Mostly they wait in the queue.
    void force();

private:
    using Stage = void (MarkerMove::*)();
    Callback then(Stage stage) { return {hold(this), &MarkerMove::goOn, stage}; }
    void goOn(Stage stage);

    void postMoveScriptMovement();
    void postLocationScript();
    void arrive();

    Text destination, inside;
    bool hasArrived = false;
    const Moves::ThisMove move;
};

void MarkerMove::goOn(Stage stage) {
    if (!move.isOver()) guarded("UI.LocationMarker", "gameMovement", [&] { (this->*stage)(); });
}

void MarkerMove::begin() {
    const auto ofStory = InGameScript::ofStory(CASE_MOVE);
    Moves::leave(move, move.sleuth->locationId, destination);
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

// A veto that comes as late as this leaves the sleuth at the destination, unsaved.
void MarkerMove::postLocationScript() {
    if (isStopped()) return UpperLayers::showSleuth();
    hasArrived ? UpperLayers::refreshMap() : arrive();
    if (!inside.empty()) Moves::run(Moves::scriptOfLocation(inside), {&UpperLayers::refreshMap});
}

void MarkerMove::arrive() {
    hasArrived = true;
    if (!inside.empty()) countAsVisited(destination, *move.sleuth);
    arriveAt(*move.sleuth, inside.empty() ? destination : inside);
}

} // namespace

void Moves::gameMovement(const Text& locationID) {
    if (isStandingAt(locationID)) return Global::stage->forgetClick();
    guarded("UI.LocationMarker", "gameMovement", [&] { make<MarkerMove>(locationID)->begin(); });
}

void Moves::goAndCentre(const Text& locationID) {
    isStandingAt(locationID) ? UpperLayers::showSleuth() : gameMovement(locationID);
}

void UpperLayers::movePlayer(const Text& locationID) {
    if (isStandingAt(locationID)) {
        // Told to stay, the sleuth goes nowhere else. A move that has led here goes on.
        if (Global::NextLocationID != locationID) Moves::ThisMove();
        return arriveAt(*Global::sleuthToPlayAs, locationID);
    }
    const auto map = GameMap::shown();
    const bool changesMap = map && map->currentMapID != Moves::mapOf(locationID);
    make<MarkerMove>(locationID)->force();
    // What is left of it are scripts, and stories count on these to be left out.
    if (changesMap) Switches::move.stopSleuthMovement = true;
}
