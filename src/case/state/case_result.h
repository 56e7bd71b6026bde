// The endings of a story, and the rewards that the player gets for each.
#pragma once

#include "case/model/entity.h"
#include "core/base_server.h"
#include "core/lifetime.h"
#include "core/registry.h"

// An ending of the story, or the result of a chapter's quiz. A script chooses which one the player reaches.
class CaseResult : public Entity {
public:
    Text ResultID;
    Text ResultNameID, ResultTextID;
    Text ResultInternalName;
    int resultLevel = 0;

    static inline OfPlay<Registry<CaseResult, Repeated::listedTwice>> ResultDictionary;
    static void addToResultCollections(const Ref<CaseResult>& ending);

    // Find an ending by its name: the first function takes the name as scripts write it, with underscores,
    // the second as the author wrote it. Empty if there is none.
    static Ref<CaseResult> getResultByScriptName(const Text& name) { return ResultDictionary.named(name); }
    static Ref<CaseResult> getResultByInternalName(const Text& name) {
        return ResultDictionary.first(&CaseResult::ResultInternalName, name);
    }
    static Text getResultIDByInternalName(const Text& name) {
        const auto ending = getResultByInternalName(name);
        return ending ? ending->ResultID : Text();
    }
};

// A reward for an ending: a piece of furniture for the sleuth's office.
class CaseRewards : public Object {
public:
    Text furnishingID;
    Text rewardNameID, descriptionID;
    Text graphicString; // the path of the reward's picture
    Text rewardRarity;

    // The rewards that SvrCaseRewardsInit has fetched last. They all belong to one ending.
    static inline OfPlay<Registry<CaseRewards>> caseRewardDictionary;
};

// Fetches the rewards of an ending. If the server's list can't be read, the player gets no rewards, but can
// still go on.
class SvrCaseRewardsInit : public Repeatable<> {
public:
    SvrCaseRewardsInit() : Repeatable("init/getCaseRewardData.php", "getCaseRewardData") {}
    void build(const Text& caseResultID);

private:
    void serverResponse(Answer& answer) override;
};
