/*
 * Ties a map's record in a play to the server, and sees to it that the maps in
 * `MapData::mapDictionary` have a record after loading. For that, the map data must be there
 * before `readSection` runs.
 */
#include "case/state/map_instance.h"

#include "case/model/map/map_data.h"
#include "case/model/text_entity.h"
#include "core/current_play.h"

namespace {

using Row = MapInstance;
// Don't derive one name from another: in the second place `isHidden` is in lower case, but the two
// states keep their capitals.
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseinstanceid, {"caseInstanceID", "caseinstanceid", LEFT_OUT, "caseInstanceID"}},
    {&Row::mapID, {"mapID", "mapid", LEFT_OUT, "mapID"}},
    {&Row::currentMoveState,
     {"currentMoveState", "currentMoveState", LEFT_OUT, "currentMoveState"},
     SentAs::number},
    {&Row::currentOpenState,
     {"currentOpenState", "currentOpenState", LEFT_OUT, "currentOpenState"},
     SentAs::number},
    {&Row::ishidden, {"isHidden", "ishidden", LEFT_OUT, "isHidden"}},
};

} // namespace

const RecordKind<Row> MapInstance::kind = {
    .entityType = TextEntity::MAP,
    .id = &Row::mapID,
    .play = &Row::caseinstanceid,
    .columns = columns,
    .phpFile = "user/userMapInstanceUpdate.php",
    .systemCall = "updateMapInstance",
    .echoVariable = "userMapInstances",
    .storeEcho = setMapInstance,
};

void MapInstance::readSection(const Json& rows) {
    // This has to come before the loop, which takes a map that is still without a record for one
    // that the download left out.
    kind.fill(mapInstanceDict, rows);
    for (const auto& map : MapData::mapDictionary) {
        // With maps 3 and 5 and a downloaded row for 3 only, 3 keeps its row and 5 gets a new one.
        if (mapInstanceDict.has(map->mapID)) continue;
        auto row = make<MapInstance>();
        row->caseinstanceid = Global::currentCaseInstance;
        row->mapID = map->mapID;
        // Files the row under its `mapID`, so that field must be set by now.
        setMapInstance(row);
    }
}
