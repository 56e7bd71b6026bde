#include "sleuths/model/manage_sleuth_instance.h"

#include "case/model/case_sleuth.h"
#include "case/model/current_case.h"
#include "core/report.h"
#include "sleuths/model/sleuth_instance_calls.h"

namespace {

// A play goes on also when its sleuth's record is missing.
void tellOfSleuth(SleuthInstance& row, const char* method) {
    guarded("Data.ManageSleuthInstance", method, [&] { row.takeOver(*Sleuth::getSleuthByID(row.sleuthId)); });
}

} // namespace

void ManageSleuthInstance::createNewGame(const Ref<CurrentCase>& story,
                                         const std::vector<Ref<Sleuth>>& chosenSleuths,
                                         const Text& mainSleuthID, const Callback& sleuthsLoaded,
                                         const Callback& failed) {
    Global::clearGameSleuths();
    auto party = make<ManageSleuthInstance>();
    party->theCase = story;
    party->mainSleuthID = mainSleuthID;
    party->sleuthsLoaded = sleuthsLoaded;
    party->failed = failed;
    for (const auto& sleuth : chosenSleuths)
        party->unsent.push_back(make<CreateGameInstance>(*sleuth, story->CaseClass->startingLocationID));
    if (!party->unsent.empty()) party->sendNext();
}

// One after the other: the server numbers the rows as they come, and that is the party's order, also in a
// continued play.
void ManageSleuthInstance::sendNext() {
    const Ref<BaseServer> call = unsent.front();
    unsent.erase(unsent.begin());
    call->runEitherWay({hold(this), &ManageSleuthInstance::sleuthJoined});
}

void ManageSleuthInstance::sleuthJoined(Answer* answer) {
    if (answer && Global::getGameSleuths().size() == joined && answer->result() != 1)
        refusal = Ref<Answer>(answer);
    joined = Global::getGameSleuths().size();
    // After a lost call there is no party any more, and a silent server would take a minute for each member.
    if (answer && !unsent.empty()) return sendNext();
    const auto& party = Global::getGameSleuths();
    // On a slow line the player may have gone back and chosen another play.
    if (play.isOver()) {
        if (!answer) SvrGameInstanceDelete::insist(caseInstanceID);
        return;
    }
    if (!answer || refusal || party.empty()) return disband(refusal ? refusal.get() : answer);
    Global::sleuthToPlayAs = party.back();
    for (const auto& row : party) {
        complete(*row);
        if (row->sleuthId == mainSleuthID) Global::sleuthToPlayAs = row;
    }
    sleuthsLoaded();
}

// Those who did join would be offered as a saved game, and go into the story without the others.
void ManageSleuthInstance::disband(Answer* reason) {
    SleuthInstance::sleuthInstanceDictionary.removeIf(
        [](const SleuthInstance& row) { return SleuthInstance::party.has(row.sleuthInstanceId); });
    Global::clearGameSleuths();
    SvrGameInstanceDelete::insist(caseInstanceID);
    failed(reason);
}

void ManageSleuthInstance::complete(SleuthInstance& row) const {
    row.caseInstanceId = Global::currentCaseInstance;
    row.caseId = theCase->CaseClass->ID;
    static_cast<HideFlags&>(row) = *theCase->CaseClass;
    tellOfSleuth(row, "createNewGame");
    auto portrait = CaseSleuthProfile::caseSleuthProfileDictionary.find(row.sleuthId);
    if (portrait && CaseSleuth::CaseSleuthDictionary.has(row.sleuthId))
        row.profileId = portrait->serverFileLocation;
}

void ManageSleuthInstance::continuePlay(const Ref<CurrentCase>& story,
                                        const std::vector<Ref<SleuthInstance>>& rows,
                                        const Text& selectedSleuthID) {
    supersede(Life::play);
    Global::clearGameSleuths();
    Global::caseInPlay = story;
    Global::isNewCase = false; // of a start that broke off
    for (const auto& row : rows) {
        Global::currentCaseInstance = row->caseInstanceId;
        if (row->caseId != story->CaseClass->ID || !row->activeCase || !row->activeSleuth) continue;
        tellOfSleuth(*row, "continuePlay");
        Global::addGameSleuth(row);
        if (row->sleuthId == selectedSleuthID) Global::sleuthToPlayAs = row;
    }
}

void ManageSleuthInstance::addDataToSleuthInstanceCollection() {
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary)
        if (auto sleuth = Sleuth::getSleuthByID(row->sleuthId)) {
            row->takeOver(*sleuth);
            row->activeSleuth = sleuth->sleuthActiveStatus;
        }
}
