#include "case/state/case_instance_calls.h"

#include "core/current_play.h"
#include "core/global.h"

namespace {

// Returns a name for one value of a play, such as "introduction of play 12". Calls with the same name in
// their field `saves` are sent one after the other, so that the server keeps the last change of the value.
Text saveKeyOf(const Text& caseInstanceID, const Text& name) { return name + " of play " + caseInstanceID; }

} // namespace

void CreateCaseInstance::build(const Text& caseID, const Text& sleuthID) {
    sent = {
        {"caseID", caseID}, {"lastLoginUser", Global::currentUserID}, {"active", 1}, {"sleuthID", sleuthID}};
}

void CreateCaseInstance::serverResponse(Answer& answer) {
    supersede(Life::play);
    Global::currentCaseInstance = answer["caseInstanceID"];
    BaseServer::serverResponse(answer);
}

void SvrCaseIntroductionUpdate::build(const Text& introductionID) {
    coalesceKey = saves = saveKeyOf(Global::currentCaseInstance, "introduction");
    sent = {{"inputedLanguageID", Global::currentLanguageID},
            {"caseInstanceID", Global::currentCaseInstance},
            {"introductionID", introductionID}};
}

void SvrCaseInstanceUpdate::build(const Text& caseInstanceID, const Text& stateName, const Text& newValue) {
    coalesceKey = saves = saveKeyOf(caseInstanceID, stateName);
    sent = {{"caseInstanceID", caseInstanceID}, {"stateName", stateName}, {"newValue", newValue}};
}

void SvrCaseInstanceButtonHideUpdate::build(const Text& caseInstanceID, const Text& buttonName,
                                            const Text& newValue) {
    coalesceKey = saves = saveKeyOf(caseInstanceID, buttonName);
    sent = {{"caseInstanceID", caseInstanceID}, {"buttonName", buttonName}, {"newValue", newValue}};
}

void SvrSleuthInstanceCaseEnd::build(const Text& caseResultID) {
    coalesceKey = saves = saveKeyOf(Global::currentCaseInstance, "result");
    sent = {{"inputedLanguageID", Global::currentLanguageID},
            {"caseInstanceID", Global::currentCaseInstance},
            {"solvingUserID", Global::currentUserID},
            {"caseResultID", caseResultID}};
}
