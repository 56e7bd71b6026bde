// How a story can end, and what the player earns for it.
#pragma once

#include "case/model/entity.h"
#include "core/base_server.h"
#include "core/lifetime.h"
#include "core/registry.h"

// An ending. The story's result script picks one.
class CaseResult : public Entity {
public:
    Text ResultID;
    Text ResultNameID, ResultTextID;
    Text ResultInternalName;
    int resultLevel = 0;

    static inline OfPlay<Registry<CaseResult, Repeated::listedTwice>> ResultDictionary;
    static void addToResultCollections(const Ref<CaseResult>& ending);

    // Empty when there is none.
    static Ref<CaseResult> getResultByScriptName(const Text& name) { return ResultDictionary.named(name); }
    static Ref<CaseResult> getResultByInternalName(const Text& name) {
        return ResultDictionary.first(&CaseResult::ResultInternalName, name);
    }
    // Unset when there is none.
    static Text getResultIDByInternalName(const Text& name) {
        const auto ending = getResultByInternalName(name);
        return ending ? ending->ResultID : Text();
    }
};

// A furnishing for the sleuth's office.
class CaseRewards : public Object {
public:
    Text furnishingID;
    Text rewardNameID, descriptionID;
    Text graphicString; // the path of its picture
    Text rewardRarity;

    // Of the ending that was last asked for.
    static inline OfPlay<Registry<CaseRewards>> caseRewardDictionary;
};

// Fetches the rewards of an ending. A list that can't be read counts as empty: the player must get on.
class SvrCaseRewardsInit : public Repeatable<> {
public:
    SvrCaseRewardsInit() : Repeatable("init/getCaseRewardData.php", "getCaseRewardData") {}
    void build(const Text& caseResultID);

private:
    void serverResponse(Answer& answer) override;
};
