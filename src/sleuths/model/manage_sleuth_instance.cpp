#include "sleuths/model/manage_sleuth_instance.h"

#include "case/model/case_sleuth.h"
#include "case/model/current_case.h"
#include "core/report.h"
#include "sleuths/model/sleuth_instance_calls.h"

namespace {

// Copies the sleuth's name, attributes and other data into `row`. If the sleuth is missing, only reports the
// error, because the play can go on without these data.
void copySleuthData(SleuthInstance& row, const char* method) {
    guarded("Data.ManageSleuthInstance", method, [&] { row.copyFrom(*Sleuth::getSleuthByID(row.sleuthId)); });
}

} // namespace

void ManageSleuthInstance::createNewGame(const Ref<CurrentCase>& story,
                                         const std::vector<Ref<Sleuth>>& chosenSleuths,
                                         const Text& mainSleuthID, const Callback& sleuthsLoaded,
                                         const Callback& failed) {
    Global::clearGameSleuths();
    auto newPlay = make<ManageSleuthInstance>();
    newPlay->theCase = story;
    newPlay->mainSleuthID = mainSleuthID;
    newPlay->sleuthsLoaded = sleuthsLoaded;
    newPlay->failed = failed;
    for (const auto& sleuth : chosenSleuths)
        newPlay->unsent.push_back(make<CreateGameInstance>(*sleuth, story->CaseClass->startingLocationID));
    if (!newPlay->unsent.empty()) newPlay->sendNext();
}

// Sends the next sleuth to the server. Call this only after the answer about the previous sleuth, so that
// the sleuths arrive in the right order: the party keeps this order when the play is continued.
void ManageSleuthInstance::sendNext() {
    const Ref<BaseServer> call = unsent.front();
    unsent.erase(unsent.begin());
    call->runEitherWay({hold(this), &ManageSleuthInstance::sleuthJoined});
}

void ManageSleuthInstance::sleuthJoined(Answer* answer) {
    if (answer && Global::getGameSleuths().size() == partySizeBefore && answer->result() != 1)
        refusal = Ref<Answer>(answer);
    partySizeBefore = Global::getGameSleuths().size();
    // After a lost answer, don't send the remaining sleuths, because the play is given up anyway. If the
    // server no longer answers, each of them would take another minute.
    if (answer && !unsent.empty()) return sendNext();
    const auto& party = Global::getGameSleuths();
    // If the player has started or continued another play in the meantime, call neither `sleuthsLoaded`
    // nor `failed`.
    if (play.isOver()) {
        // If an answer is lost, the server may not have added this sleuth to the play `caseInstanceID`, and
        // the remaining sleuths aren't sent. Delete the play, so that the player can't continue it later
        // without these sleuths.
        if (!answer) SvrGameInstanceDelete::runUntilAnswered(caseInstanceID);
        return;
    }
    if (!answer || refusal || party.empty()) return abandonPlay(refusal ? refusal.get() : answer);
    Global::sleuthToPlayAs = party.back();
    for (const auto& row : party) {
        fillInRow(*row);
        if (row->sleuthId == mainSleuthID) Global::sleuthToPlayAs = row;
    }
    sleuthsLoaded();
}

// Gives up the new play and deletes it. Otherwise the player could continue it as a saved game, in which some
// of the chosen sleuths are missing.
void ManageSleuthInstance::abandonPlay(Answer* reason) {
    SleuthInstance::sleuthInstanceDictionary.removeIf(
        [](const SleuthInstance& row) { return SleuthInstance::party.has(row.sleuthInstanceId); });
    Global::clearGameSleuths();
    SvrGameInstanceDelete::runUntilAnswered(caseInstanceID);
    failed(reason);
}

void ManageSleuthInstance::fillInRow(SleuthInstance& row) const {
    row.caseInstanceId = Global::currentCaseInstance;
    row.caseId = theCase->CaseClass->ID;
    static_cast<HideFlags&>(row) = *theCase->CaseClass;
    copySleuthData(row, "createNewGame");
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
    Global::isNewCase = false;
    for (const auto& row : rows) {
        Global::currentCaseInstance = row->caseInstanceId;
        if (row->caseId != story->CaseClass->ID || !row->activeCase || !row->activeSleuth) continue;
        copySleuthData(*row, "continuePlay");
        Global::addGameSleuth(row);
        if (row->sleuthId == selectedSleuthID) Global::sleuthToPlayAs = row;
    }
}

void ManageSleuthInstance::addDataToSleuthInstanceCollection() {
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary)
        if (auto sleuth = Sleuth::getSleuthByID(row->sleuthId)) {
            row->copyFrom(*sleuth);
            row->activeSleuth = sleuth->sleuthActiveStatus;
        }
}
