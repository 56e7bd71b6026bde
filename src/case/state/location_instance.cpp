/*
 * Ties a location's record in a play to the server: `kind` joins the column table with the two key
 * fields and the function that files an answered record under its `locationID`. `readSection`
 * fills the registry through `kind`, and `isLocationHidden` reads it, so the section must be read
 * first.
 */
#include "case/state/location_instance.h"

#include "case/model/text_entity.h"
#include "case/model/upper_layers.h"

namespace {

using Row = LocationInstance;
// The position of a name within the braces matters, as the spellings differ: `isHidden` is
// `ishidden` in the second place only.
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseInstanceID, {"caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"}},
    {&Row::locationID, {"locationID", "locationid", "locationID", "locationID"}},
    {&Row::currentState, {"currentState", "currentstate", "currentState", "currentState"}, SentAs::number},
    {&Row::knownToSleuths, {"knownToSleuths", "knowntosleuths", "knownToSleuths", "knownToSleuths"}},
    {&Row::isHidden, {"isHidden", "ishidden", "isHidden", "isHidden"}},
    {&Row::sleuthVisited, {"sleuthVisited", "sleuthvisited", "sleuthVisited", "sleuthVisited"}},
    {&Row::lastSleuthVisitedID,
     {"lastSleuthVisitedID", "lastsleuthvisitedid", "lastSleuthVisitedID", "lastSleuthVisitedID"}},
};

} // namespace

const RecordKind<Row> LocationInstance::kind = {
    .entityType = TextEntity::LOCATION,
    .id = &Row::locationID,
    .play = &Row::caseInstanceID,
    .columns = columns,
    .phpFile = "user/userLocationInstanceUpdate.php",
    .systemCall = "locationInstanceUpdate",
    .echoVariable = "locationInstanceArray",
    .storeEcho = setLocationInstance,
};

void LocationInstance::readSection(const Json& rows) { kind.fill(InstanceLocationDict, rows); }

// A location without a record counts as hidden, so callers need no check of their own. The null
// test must stay in front, because it keeps `row->isHidden` from being reached without a row.
bool UpperLayers::isLocationHidden(const Text& id) {
    auto row = LocationInstance::getLocationInstanceById(id);
    return !row || row->isHidden;
}
