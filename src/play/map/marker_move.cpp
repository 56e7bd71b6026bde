// A move over a marker. Each stage follows a script, which may wait in the queue, redraw the map or show
// another one. So a move belongs to no marker and no map, and is held until it is over.
#include "analytics/analytic_data.h"
#include "case/model/journal_action.h"
#include "case/model/map/location.h"
#include "case/state/journal_entry.h"
#include "case/state/location_instance.h"
#include "core/current_play.h"
#include "core/report.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_marker.h"
#include "play/map/moves.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

class MarkerMove : public Object {
public:
    void build(const Text& locationID) { destination = locationID; }
    void begin();

private:
    using Stage = void (MarkerMove::*)();
    Call then(Stage stage) { return {hold(this), &MarkerMove::goOn, stage}; }
    void goOn(Stage stage);

    void postMoveScriptMovement();
    void postLocationScript();
    void enterNestedLocation();
    void postNestedLocationScript();
    void save() const;

    Text destination;
    const ThisPlay play;
};

bool isStopped() { return Switches::move.stopSleuthMovement; }

void MarkerMove::goOn(Stage stage) {
    if (!play.isOver()) guarded("UI.LocationMarker", "gameMovement", [&] { (this->*stage)(); });
}

void MarkerMove::begin() {
    const SleuthInstance& row = *Global::sleuthToPlayAs;
    if (destination == row.locationId && !Location::getLocationByID(destination)->isNestedLocation) return;
    const auto ofStory = InGameScript::getInGameScripts(TextEntity::STORY, row.caseId, CASE_MOVE,
                                                        row.getCurrentStateIDFromType(CASE_MOVE));
    Moves::leave(Moves::here(), destination);
    if (!isStopped() && !play.isOver()) Moves::run(ofStory, then(&MarkerMove::postMoveScriptMovement));
}

void MarkerMove::postMoveScriptMovement() {
    if (isStopped()) return;
    Moves::putSleuthAt(destination);
    Global::logAction(JournalAction::ACTION_MOVED_TO, TextEntity::LOCATION, destination);
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Map_Screen_Location_Markers_Move_To_Location,
                  destination, "MAPmove");
    if (!LocationInstance::getLocationInstanceById(destination)) return;
    const auto script = Moves::scriptOfLocation(destination);
    if (!script) Moves::visit(destination);
    Moves::run(script, then(&MarkerMove::postLocationScript));
}

// A veto that comes as late as this leaves the sleuth at the destination, unsaved. `movePlayer` relies on it.
void MarkerMove::postLocationScript() {
    if (!isStopped() && Location::getLocationByID(destination)->isNestedLocation)
        return enterNestedLocation();
    postNestedLocationScript();
}

void MarkerMove::enterNestedLocation() {
    const Text start = NestedLocation::getNestedLocDictByID(destination)->startLocationID;
    if (start.empty() || start == "0") return;
    const Text mapID = Location::getLocationByID(start)->parentMapID;
    if (auto map = GameMap::shown(); map && map->currentMapID == mapID) return postNestedLocationScript();
    if (mapID == "0") return;
    Moves::visit(start);
    Moves::putSleuthAt(start);
    if (auto screen = MainScreenDynamic::shown()) screen->displayGameMap(mapID);
    save();
    Moves::run(Moves::scriptOfLocation(start), then(&MarkerMove::postNestedLocationScript));
}

void MarkerMove::postNestedLocationScript() {
    if (!isStopped()) save();
    if (auto map = GameMap::shown()) map->refreshMap();
}

// A location with a script counts as visited once the server has said so.
void MarkerMove::save() const {
    LocationInstance visited = *LocationInstance::getLocationInstanceById(destination);
    visited.sleuthVisited = 1;
    visited.lastSleuthVisitedID = Global::sleuthToPlayAs->sleuthId;
    make<UserLocationInstanceUpdate>(visited)->runServerCall();
    Moves::saveSleuth(play);
}

} // namespace

void LocationMarker::gameMovement(const Text& locationID) {
    guarded("UI.LocationMarker", "gameMovement", [&] { make<MarkerMove>(locationID)->begin(); });
}
