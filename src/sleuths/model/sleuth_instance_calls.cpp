#include "sleuths/model/sleuth_instance_calls.h"

#include "case/model/case_sleuth.h"
#include "core/columns.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/report.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

constexpr Column<SleuthInstance> columns[] = {
    {"sleuthInstanceID", &SleuthInstance::sleuthInstanceId},
    {"caseInstanceId", &SleuthInstance::caseInstanceId},
    {"caseId", &SleuthInstance::caseId},
    {"sleuthId", &SleuthInstance::sleuthId},
    {"scriptName", &SleuthInstance::scriptName},
    {"active", &SleuthInstance::activeCase},
    {"dateStarted", &SleuthInstance::datestarted},
    {"dateLastLogin", &SleuthInstance::datelastlogin},
    {"lastLoginDate", &SleuthInstance::lastLoginDate},
    {"currentSleuth", &SleuthInstance::currentCaseInstanceSleuth},
    {"caseResultId", &SleuthInstance::caseResultId},
    {"locationId", &SleuthInstance::locationId},
    {"isUnlocked", &SleuthInstance::isUnlocked},
    {"isHidden", &SleuthInstance::isHidden},
    {"maxCarryAdjust", &SleuthInstance::maxCarryAdjust},
    {"introductionId", &SleuthInstance::introductionID},
    {"currentcasethemeid", &SleuthInstance::currentCaseThemeID},
    {"showHideTalkState", &SleuthInstance::conversationShowHideState},
};

void readInstance(const Json& row, SleuthInstance& instance, Missing missing) {
    readRow(row, instance, columns, missing);
    readRow<HideFlags>(row, instance, hideFlagColumns, missing);
    for (int hook = 0; hook < CASE_STATE_MAX; ++hook)
        if (Json state = row[caseHookNames[hook].key]; !state.isMissing() || missing == Missing::emptied)
            instance.hookStates[hook] = state.text();
    if (std::isnan(instance.maxCarryAdjust)) instance.maxCarryAdjust = 0;
}

void addRow(const Ref<SleuthInstance>& instance) {
    SleuthInstance::sleuthInstanceDictionary.add(instance->sleuthInstanceId, instance);
}

} // namespace

void setPlayActive(const Text& caseInstanceID, bool isActive) {
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary)
        if (row->caseInstanceId == caseInstanceID) row->activeCase = isActive;
}

void readSleuthInstances(const Json& rows) {
    SleuthInstance::sleuthInstanceDictionary.clear();
    for (const Json& row : rows) {
        auto instance = make<SleuthInstance>();
        readInstance(row, *instance, Missing::emptied);
        addRow(instance);
    }
}

void CreateGameInstance::build(const Sleuth& sleuth, const Text& startingLocationID) {
    auto terms = CaseSleuth::CaseSleuthDictionary.find(sleuth.sleuthID);
    sent = {
        {"inputedLanguageID", Global::currentLanguageID},
        {"caseInstanceID", Global::currentCaseInstance},
        {"sleuthId", sleuth.sleuthID},
        {"userId", Global::currentUserID},
        {"hostingUser", Global::currentUserID},
        {"strLocationId", startingLocationID},
        {"active", 1},
        {"isUnlocked", terms && !terms->IsLocked},
        {"isHidden", terms ? terms->IsHidden : 0},
        // The protocol includes these values, so always send them. But neither the game nor the server uses
        // them yet.
        {"sleuthLevel", 1},
        {"careerCase", 1},
        {"addedToCareer", 1},
        {"health", 100},
        {"sanity", 100},
        {"stamina", 100},
        {"healthState", 1},
        {"wealth", 10000},
        {"officeId", "null"},
        {"vehicleHealth", 100},
    };
    for (const char* name : {"conversationSmallTalkId", "conversationTopicTalkId", "chaseId", "combatId",
                             "spaceId", "actionDialogId", "weaponId", "vehicleId"})
        sent.emplace_back(name, "1");
}

void CreateGameInstance::serverResponse(Answer& answer) {
    // Report an error in the new rows here, and go on. If the error left this function, the call would count
    // as lost, and the caller wouldn't get the answer.
    guarded("Server.CreateGameInstance", "serverResponse", [&] {
        if (!answer["sleuthInstances"].isSet()) return; // the server has refused the sleuth
        for (const Json& row : answer.json("sleuthInstances")) {
            auto instance = make<SleuthInstance>();
            readInstance(row, *instance, Missing::kept);
            addRow(instance);
            if (!play.isOver()) Global::addGameSleuth(instance);
        }
    });
    BaseServer::serverResponse(answer);
}

void SvrSleuthInstanceUpdate::build(const SleuthInstance& row, bool isPlayedNow) {
    // Calls with the same `saves` are sent one after the other. So if the player switches between the sleuths
    // of a play, the latest choice arrives last.
    saves = "sleuths of play " + row.caseInstanceId;
    // If many calls wait, a new call can replace an older one with the same `coalesceKey`. Only a call with
    // `isPlayedNow` tells the server which sleuth the player has chosen. Give it a different key, so that a
    // call without `isPlayedNow` can't replace it.
    coalesceKey = row.sleuthInstanceId + (isPlayedNow ? " is played" : "");
    sent = {{"inputLanguageID", Global::currentLanguageID},
            {"sleuthInstanceID", row.sleuthInstanceId},
            {"sleuthLocationID", row.locationId},
            {"isUnlocked", row.isUnlocked},
            {"active", row.activeSleuth},
            {"isHidden", row.isHidden},
            {"sleuthID", isPlayedNow ? row.sleuthId : "-1"},
            {"carryAdjust", row.maxCarryAdjust},
            {"caseInstanceID", row.caseInstanceId}};
}

void SvrGameInstanceDelete::build(const Text& caseInstanceID) {
    sent = {{"inputLanguageID", Global::currentLanguageID}, {"caseInstanceID", caseInstanceID}};
}

void SvrGameInstanceDelete::runUntilAnswered(const Text& caseInstanceID) {
    auto call = make<SvrGameInstanceDelete>(caseInstanceID);
    call->saves = "end of play " + caseInstanceID;
    call->runServerCall();
}

void SvrSleuthInstanceInit::build() { sent = {{"inputLanguageID", Global::currentLanguageID}}; }

void SvrSleuthInstanceInit::takeRows(Answer& answer) {
    // Read the list first. If the server has refused the call, there is no list, and `json` throws an error
    // before any saved play is removed.
    const Json rows = answer.json("SleuthInstance");
    // Begin each new record as a copy of the old one, because this answer doesn't have all values.
    auto known = std::exchange(SleuthInstance::sleuthInstanceDictionary, {});
    for (const Json& row : rows) {
        auto instance = make<SleuthInstance>();
        if (auto earlier = known.find(row["sleuthInstanceID"].text())) *instance = *earlier;
        readInstance(row, *instance, Missing::kept);
        addRow(instance);
    }
}
