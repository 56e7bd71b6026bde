// Which look an entity has in a play. For a door, a hover spot, a neighbourhood or a clue, also which of its
// scripts runs next. A play keeps these values in rows of their own, because some kinds of entities, such as
// doors, have no other record in a play.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class CaseStateInstance : public Object {
public:
    int EntityType = 0;
    Text EntityID;
    Text CurrentState = "0";
    Text CurrentLookID = "0"; // "0": the entity has no look and appears as itself

    static inline OfPlay<Registry<CaseStateInstance>> caseStateInstanceDict;
    // Returns the key of an entity's row. The kind is part of it, so an item and a topic with the same id
    // have different keys.
    static Text getCaseStateInstanceDictKey(int kind, const Text& id) { return textOf(kind) + ":" + id; }
    // Adds a row, or replaces the entity's old one. If the row names a look, also gives this look to the
    // entity, unless it is a location type. If the row names none, the entity keeps the look that it has.
    static void AddToCaseStateDictionary(const Ref<CaseStateInstance>& row);
    // Returns the entity's row. Empty if there is none.
    static Ref<CaseStateInstance> getCaseStateInstanceByID(int kind, const Text& id) {
        return caseStateInstanceDict.find(getCaseStateInstanceDictKey(kind, id));
    }
    // Returns the entity's row. If there is none, adds a row without a script and without a look.
    static Ref<CaseStateInstance> madeIfMissing(int kind, const Text& id);
    // Replaces all rows with those of the story's download. Load the story's looks before you call this.
    static void readSection(const Json& rows);
};

class UserCaseInstanceStatesUpdate : public PlayCall {
public:
    UserCaseInstanceStatesUpdate()
        : PlayCall("user/userCaseInstanceStatesUpdate.php", "updateCaseInstanceStates") {}
    void build(const CaseStateInstance& row);

private:
    void applyEcho(Answer& answer) override;
};
