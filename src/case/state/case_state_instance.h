// What a play keeps of a thing beside its own record, or for want of one: the look that it wears and, for
// doors, hover spots, neighbourhoods and clues, the script that comes next.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class CaseStateInstance : public Object {
public:
    int EntityType = 0;
    Text EntityID;
    Text CurrentState = "0";
    Text CurrentLookID = "0"; // "0": its own

    static inline OfPlay<Registry<CaseStateInstance>> caseStateInstanceDict;
    // An item and a topic with one id have different keys.
    static Text getCaseStateInstanceDictKey(int kind, const Text& id) { return textOf(kind) + ":" + id; }
    // Puts the row's look on its entity.
    static void AddToCaseStateDictionary(const Ref<CaseStateInstance>& row);
    // Empty when there is none.
    static Ref<CaseStateInstance> getCaseStateInstanceByID(int kind, const Text& id) {
        return caseStateInstanceDict.find(getCaseStateInstanceDictKey(kind, id));
    }
    // The row, or else a new one in the registry, without state and look.
    static Ref<CaseStateInstance> madeIfMissing(int kind, const Text& id);
    // The looks must be there.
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
