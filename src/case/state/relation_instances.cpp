/*
 * Describes to `RecordKind` how a relation is read, saved and stored; the shared templates do the
 * work.
 */
#include "case/state/relation_instances.h"

#include "case/model/text_entity.h"

namespace {

using Row = RelationInstances;
// The keys stand in the order of `Spelling`: request, echo, unlock, document. A wrong key would
// leave its field unread in that message.
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseInstanceID, {"caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"}},
    {&Row::peopleRelationID,
     {"peopleRelationID", "peoplerelationid", "peopleRelationID", "peopleRelationID"}},
    {&Row::knownToSleuths, {"knownToSleuths", "knowntosleuths", "knownToSleuths", "knownToSleuths"}},
    {&Row::sourceKnown, {"sourceKnown", "sourceknown", "sourceKnown", "sourceKnown"}},
    {&Row::targetKnown, {"targetKnown", "targetknown", "targetKnown", "targetKnown"}},
    {&Row::relationKnown, {"relationKnown", "relationknown", "relationKnown", "relationKnown"}},
    {&Row::redHerring, {"redHerring", "redherring", "redHerring", "redherring"}},
};

} // namespace

// With `stopsUnless1`, a refused save stores no echo, so changes that the caller made to the local
// record stay there. An accepted one puts a new record in the registry, and references to the old
// one go stale.
const RecordKind<Row> RelationInstances::kind = {
    .entityType = TextEntity::PERSONRELATION,
    .id = &Row::peopleRelationID,
    .play = &Row::caseInstanceID,
    .columns = columns,
    .phpFile = "user/userRelationInstanceUpdate.php",
    .systemCall = "relationInstanceUpdate",
    .echoVariable = "relationInstanceArray",
    .storeEcho = setInstanceRelations,
    .rule = ResultRule::stopsUnless1,
};

void RelationInstances::readSection(const Json& rows) { kind.fill(RelationInstanceDict, rows); }
