/*
 * Ties each answer to the user who was current when the call was made: records count only while
 * that same user is current, and never for "0".
 */
#include "core/call_for_user.h"

#include "core/global.h"

bool isSessionOf(const Text& userID) { return userID != "0" && userID == Global::currentUserID; }

CallForUser::CallForUser(const char* phpFile, const char* systemCall)
    : BaseServer(phpFile, systemCall),
      askedBy(Global::currentUserID) {}

void CallForUser::echoed(Answer& answer) {
    if (isSessionOf(askedBy)) takeEcho(answer);
}

void CallForUser::serverResponse(Answer& answer) {
    if (isSessionOf(askedBy)) takeRows(answer);
    BaseServer::serverResponse(answer);
}
