/*
 * Files each ending under its id and its script name, and turns the server's answer about one
 * ending's rewards into the reward list.
 */
#include "case/state/case_result.h"

#include "core/columns.h"
#include "core/global.h"
#include "core/report.h"
#include "core/text_utility.h"

namespace {

constexpr Column<CaseRewards> rewardColumns[] = {
    {"furnishingid", &CaseRewards::furnishingID},
    {"furnishingNameID", &CaseRewards::rewardNameID},
    {"furnishingDescID", &CaseRewards::descriptionID},
    {"furnishingGraphicPath", &CaseRewards::graphicString},
    {"rarity", &CaseRewards::rewardRarity},
};

} // namespace

void CaseResult::addToResultCollections(const Ref<CaseResult>& ending) {
    ResultDictionary.add(ending->ResultID, ending);
    guarded("Data.CaseResult", "addToResultCollections", [&] {
        // Converts the author's name to the spelling of scripts, which `getResultByScriptName`
        // looks up. The entry by id is made before this, so it doesn't depend on the name.
        ResultDictionary.addName(TextUtility::processConstantString(ending->ResultInternalName), ending);
    });
}

void SvrCaseRewardsInit::build(const Text& caseResultID) {
    sent = {{"languageID", Global::currentLanguageID}, {"caseResultID", caseResultID}};
}

void SvrCaseRewardsInit::serverResponse(Answer& answer) {
    // Stays empty if reading fails, so that `fill` gets no rows and the base class still receives
    // the answer.
    Json rows;
    try {
        rows = answer.json("rewardArray");
    } catch (const Error&) {
        // Ignore the error: an ending without a readable list has no rewards.
    }
    fill(CaseRewards::caseRewardDictionary, rows, rewardColumns, &CaseRewards::furnishingID);
    BaseServer::serverResponse(answer);
}
