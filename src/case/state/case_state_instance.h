// Stores which look (another appearance) an entity has in the play. The field `CurrentState` says which
// script of the entity runs next. It is used only for doors, hover spots, neighbourhoods and clues.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class CaseStateInstance : public Object {
public:
    int EntityType = 0;
    Text EntityID;
    Text CurrentState = "0";
    Text CurrentLookID = "0"; // "0" if the play has saved no look

    static inline OfPlay<Registry<CaseStateInstance>> caseStateInstanceDict;
    // Returns the key of an entity's row. The kind is part of it, so a door and a clue with the same id have
    // different keys. For a topic, pass ITEM as the kind, because the rows of topics have this kind, too.
    static Text getCaseStateInstanceDictKey(int kind, const Text& id) { return textOf(kind) + ":" + id; }
    // Stores the row in place of the old row of the same entity. If `CurrentLookID` isn't "0", also gives the
    // entity this look.
    //
    // Location types are an exception: this function never changes their look. A script can give a location
    // type a look, but the look lasts only until the story is loaded again.
    static void AddToCaseStateDictionary(const Ref<CaseStateInstance>& row);
    static Ref<CaseStateInstance> getCaseStateInstanceByID(int kind, const Text& id) {
        return caseStateInstanceDict.find(getCaseStateInstanceDictKey(kind, id));
    }
    // Returns the entity's row. If there is none, adds a row without a script and without a look.
    static Ref<CaseStateInstance> madeIfMissing(int kind, const Text& id);
    // Replaces the rows of all entities with those of the story's download. This can also change the looks of
    // entities, so load the story's looks first.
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
