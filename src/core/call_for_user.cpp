#include "core/call_for_user.h"

#include "core/global.h"

CallForUser::CallForUser(const char* phpFile, const char* systemCall)
    : BaseServer(phpFile, systemCall),
      askedBy(Global::currentUserID) {}

void CallForUser::serverResponse(Answer& answer) {
    if (askedBy == Global::currentUserID) takeRows(answer);
    BaseServer::serverResponse(answer);
}
