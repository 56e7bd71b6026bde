/*
 * Lists, reloads and deletes the player's sleuths through a chain of server calls and callbacks. A
 * deletion can end in two ways: an answer goes to deletionAnswered(), while a lost answer leads
 * through deletionLost() to a fresh load, after which sleuthsRead() checks whether the sleuth is
 * gone. Both ways delete the sleuth's plays before they report success.
 */
#include "sleuths/screens/own_sleuths.h"

#include "case/catalogue/case_library_info.h"
#include "case/load/texts.h"
#include "core/global.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/screens/characters_row.h"
#include "ui/store/modal_request.h"
#include "ui/theme/upper_layers.h"

namespace {

void readTemplates(const Callback& whenDone) {
    Global::loadingTextDisplay(TextIDs::getText(TextIDs::SleuthTemplateDataLoading));
    ModalRequest::run(make<SvrSleuthTemplateInit>(), whenDone);
    // The sleuths have already arrived when this function runs, so the row can show them before
    // the templates are there.
    CharactersRow::showChanges();
}

// Deletes a play in which the deleted sleuth took part. Marks the play as inactive for all its sleuths,
// because a story's page would otherwise still offer to continue the play with the other sleuths.
void deletePlay(const Text& caseInstanceID) {
    SvrGameInstanceDelete::runUntilAnswered(caseInstanceID);
    CaseLibraryInfo::libraryInfoDict.remove(caseInstanceID);
    setPlayActive(caseInstanceID, false);
}

void deleteCaseInstances(const Text& sleuthID) {
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary)
        if (row->sleuthId == sleuthID && !row->caseInstanceId.empty() && row->caseInstanceId != "0")
            deletePlay(row->caseInstanceId);
}

void deletionAnswered(const Text& sleuthID, const Callback& whenAnswered, Answer& answer) {
    // Only result 1 counts as deleted. After any other result, the plays must stay, because the
    // sleuth still exists.
    if (answer.result() != 1) return whenAnswered(answer);
    deleteCaseInstances(sleuthID);
    whenAnswered();
}

void sleuthsRead(const Text& sleuthID, const Callback& whenAnswered) {
    CharactersRow::showChanges();
    // A sleuth that is still listed after the fresh load wasn't deleted, so their plays are kept.
    if (std::ranges::any_of(ownSleuths(), [&](const auto& own) { return own->sleuthID == sleuthID; })) return;
    deleteCaseInstances(sleuthID);
    whenAnswered();
}

void deletionLost(const Text& sleuthID, const Callback& whenAnswered) {
    make<SvrSleuthInit>()->runServerCall({&sleuthsRead, sleuthID, whenAnswered});
}

} // namespace

std::vector<Ref<Sleuth>> ownSleuths() {
    std::vector<Ref<Sleuth>> sleuths;
    for (const auto& sleuth : Sleuth::SleuthDictionary)
        if (sleuth->sleuthActiveStatus && !sleuth->caseSleuth) sleuths.push_back(sleuth);
    return sleuths;
}

void readSleuthsAgain(const Callback& whenDone) {
    ModalRequest::run(make<SvrSleuthInit>(), {&readTemplates, whenDone});
}

void readSleuthsInBackground() { make<SvrSleuthInit>()->runServerCall({&CharactersRow::showChanges}); }

void deleteSleuth(const Text& sleuthID, const Callback& whenAnswered) {
    auto call = make<SvrSleuthDelete>(sleuthID);
    // This must be set before the call runs, or a lost answer would go unnoticed.
    call->whenLost = {&deletionLost, sleuthID, whenAnswered};
    ModalRequest::run(call, {&deletionAnswered, sleuthID, whenAnswered});
}
