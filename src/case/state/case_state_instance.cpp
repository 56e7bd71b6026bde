/*
 * Keeps one row for each pair of kind and id, and gives the entity the row's look as soon as the
 * row is stored. Rows from the story's download and from answers to saves both pass through
 * `storeRows`, while `madeIfMissing` adds a default row in memory only.
 */
#include "case/state/case_state_instance.h"

#include "case/model/case_entity_looks.h"
#include "core/columns.h"
#include "core/no_id.h"
#include "core/report.h"

namespace {

constexpr Column<CaseStateInstance> columns[] = {
    {"entityID", &CaseStateInstance::EntityID},
    {"entityType", &CaseStateInstance::EntityType},
    {"currentStateID", &CaseStateInstance::CurrentState},
    {"currentLookID", &CaseStateInstance::CurrentLookID},
};

void storeRows(const Json& rows) {
    // Skips rows whose `EntityID` isn't set, because the key is built from it.
    for (const Json& values : rows)
        if (auto row = recordOf(values, columns); row->EntityID.isSet())
            CaseStateInstance::AddToCaseStateDictionary(row);
}

} // namespace

void CaseStateInstance::AddToCaseStateDictionary(const Ref<CaseStateInstance>& row) {
    caseStateInstanceDict.add(getCaseStateInstanceDictKey(row->EntityType, row->EntityID), row);
    // Leaves the entity's present look alone: storing a row with "0" doesn't switch back to an
    // earlier look.
    if (row->CurrentLookID == "0") return;
    guarded("Data.CaseStateInstance", "AddToCaseStateDictionary", [&] {
        if (auto look = CaseEntityLooks::getEntityLookByEntityLookID(row->CurrentLookID))
            look->switchLookForEntity();
    });
}

Ref<CaseStateInstance> CaseStateInstance::madeIfMissing(int kind, const Text& id) {
    if (auto row = getCaseStateInstanceByID(kind, id)) return row;
    auto row = make<CaseStateInstance>();
    row->EntityType = kind;
    row->EntityID = id;
    AddToCaseStateDictionary(row);
    return row;
}

void CaseStateInstance::readSection(const Json& rows) {
    caseStateInstanceDict.clear();
    storeRows(rows);
}

void UserCaseInstanceStatesUpdate::build(const CaseStateInstance& row) {
    // The key contains the kind and the id, such as "state 8:12" for the door 12, so saves of
    // different entities have different keys.
    coalesceKey = saves =
        ofPlay("state " + CaseStateInstance::getCaseStateInstanceDictKey(row.EntityType, row.EntityID));
    sent = {{"caseInstanceID", play},
            {"entityID", row.EntityID},
            {"entitytype", row.EntityType},
            {"newStateID", orNone(row.CurrentState)},
            {"currentLookID", orNone(row.CurrentLookID)}};
}

void UserCaseInstanceStatesUpdate::applyEcho(Answer& answer) {
    storeRows(answer.json("caseStatesInstanceArray"));
}
