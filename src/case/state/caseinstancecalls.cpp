/*
 * Fills the calls with the current user, language and play, and takes over the id of a newly
 * created play.
 */
#include "case/state/caseinstancecalls.h"

#include "core/currentplay.h"
#include "core/global.h"

void CreateCaseInstance::build(const Text& caseID, const Text& sleuthID) {
    sent = {
        {"caseID", caseID}, {"lastLoginUser", Global::currentUserID}, {"active", 1}, {"sleuthID", sleuthID}};
}

void CreateCaseInstance::serverResponse(Answer& answer) {
    Global::currentCaseInstance = answer["caseInstanceID"];
    BaseServer::serverResponse(answer);
}

void SvrCaseIntroductionUpdate::build(const Text& introductionID) {
    // Reads the play's id now, so a new play's `CreateCaseInstance` must have been answered before
    // this is built.
    sent = {{"inputedLanguageID", Global::currentLanguageID},
            {"caseInstanceID", Global::currentCaseInstance},
            {"introductionID", introductionID}};
}
