#include "core/call_for_user.h"

#include "core/global.h"

CallForUser::CallForUser(const char* phpFile, const char* systemCall)
    : BaseServer(phpFile, systemCall),
      askedBy(Global::currentUserID) {}

bool CallForUser::isStillTheUser() const { return askedBy == Global::currentUserID; }

void CallForUser::echoed(Answer& answer) {
    if (isStillTheUser()) takeEcho(answer);
}

void CallForUser::serverResponse(Answer& answer) {
    if (isStillTheUser()) takeRows(answer);
    BaseServer::serverResponse(answer);
}
