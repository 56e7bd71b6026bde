#include "sleuths/screens/own_sleuths.h"

#include "case/catalogue/case_library_info.h"
#include "case/load/texts.h"
#include "case/state/case_instance_calls.h"
#include "core/global.h"
#include "core/upstairs.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/screens/characters_row.h"

namespace {

void readTemplates(const Call& whenDone, const Call& whenLost) {
    Global::loadingTextDisplay(TextIDs::getText(TextIDs::SleuthTemplateDataLoading));
    auto call = make<SvrSleuthTemplateInit>();
    call->whenLost = whenLost;
    call->runServerCall(whenDone);
    CharactersRow::showChanges();
}

// A story's page would go on offering it by the rows of the others in its party.
void deletePlay(const Text& caseInstanceID) {
    make<SvrGameInstanceDelete>(caseInstanceID)->runServerCall();
    CaseLibraryInfo::libraryInfoDict.remove(caseInstanceID);
    setPlayActive(caseInstanceID, false);
}

void deleteCaseInstances(const Text& sleuthID, const Call& whenAnswered, Answer& answer) {
    if (answer.result() == 1)
        for (const auto& row : SleuthInstance::sleuthInstanceDictionary)
            if (row->sleuthId == sleuthID && !row->caseInstanceId.empty() && row->caseInstanceId != "0")
                deletePlay(row->caseInstanceId);
    whenAnswered(answer);
}

} // namespace

std::vector<Ref<Sleuth>> ownSleuths() {
    std::vector<Ref<Sleuth>> sleuths;
    for (const auto& sleuth : Sleuth::SleuthDictionary)
        if (sleuth->sleuthActiveStatus == 1 && sleuth->caseSleuth == "0") sleuths.push_back(sleuth);
    return sleuths;
}

void readSleuthsAgain(const Call& whenDone, const Call& whenLost) {
    auto call = make<SvrSleuthInit>();
    call->whenLost = whenLost;
    call->runServerCall({&readTemplates, whenDone, whenLost});
}

void deleteSleuth(const Text& sleuthID, const Call& whenAnswered) {
    make<SvrSleuthDelete>(sleuthID)->runServerCall({&deleteCaseInstances, sleuthID, whenAnswered});
}
