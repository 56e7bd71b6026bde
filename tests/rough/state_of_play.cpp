/*
 * Flattens the current play into a map of strings, so that two moments of it can be compared entry
 * by entry. The dictionaries of instances go through `add`, which works from the field list in
 * `T::kind`, while case states, the sleuth's place and the hooks are written by hand. All of it is
 * read from global state, so a play must be loaded and `Global::sleuthToPlayAs` must be set.
 */
#include "tests/rough/state_of_play.h"

#include "case/state/case_state_instance.h"
#include "case/state/clue_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/note_instance.h"
#include "case/state/person_instance.h"
#include "case/state/relation_instances.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

using State = std::map<std::string, std::string>;

// The fields that are saved, and that the story's document brings back.
template <class T, Repeated repeated> void add(State& state, const Registry<T, repeated>& records) {
    for (const auto& record : records)
        for (const auto& field : T::kind.fields) {
            // A null key means that the field has no name in that spelling. Such a field is
            // skipped, as it couldn't make the trip through a request and back through a document.
            const char* key = field.keys[size_t(Spelling::request)];
            if (!key || !field.keys[size_t(Spelling::document)]) continue;
            const std::string id = ((*record).*T::kind.id).str();
            state[T::kind.systemCall + (" " + id + " ") + key] = field.sent(*record).str();
        }
}

} // namespace

State stateOfPlay() {
    State state;
    add(state, ClueInstance::clueDictionary);
    add(state, EventInstances::InstanceEventsDict);
    add(state, ItemInstance::itemInstanceDictionary);
    add(state, LocationInstance::InstanceLocationDict);
    add(state, NoteInstance::noteDictionary);
    add(state, PersonInstance::InstancePeopleDict);
    add(state, RelationInstances::RelationInstanceDict);
    add(state, ScriptFlagInstance::scriptInstanceDictionary);
    for (const auto& row : CaseStateInstance::caseStateInstanceDict) {
        const std::string name = std::to_string(row->EntityType) + " " + row->EntityID.str();
        // Rows with "0" add nothing, so a row that holds "0" and a row that doesn't exist compare
        // as equal.
        if (row->CurrentState != "0") state["state of " + name] = row->CurrentState.str();
        if (row->CurrentLookID != "0") state["look of " + name] = row->CurrentLookID.str();
    }
    const SleuthInstance& sleuth = *Global::sleuthToPlayAs;
    state["sleuth"] = sleuth.sleuthInstanceId.str();
    state["place"] = sleuth.locationId.str();
    // Empty and "0" both count as no hook. The slot is part of the key, so the same value in
    // another slot is a difference.
    for (int hook = 0; hook < CASE_STATE_MAX; ++hook)
        if (const Text& next = sleuth.hookStates[size_t(hook)]; !next.empty() && next != "0")
            state["hook " + std::to_string(hook)] = next.str();
    return state;
}
