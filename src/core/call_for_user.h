// A call whose answer brings records of the user who made it: friends, carts, orders, rights. When the answer
// comes after their logout, it is not the next user's, and is left unread. The call calls back either way.
#pragma once

#include "core/base_server.h"

// Never for "0": a chain of calls that goes on after a logout is nobody's.
bool isSessionOf(const Text& userID);

class CallForUser : public BaseServer {
protected:
    CallForUser(const char* phpFile, const char* systemCall);
    virtual void takeRows(Answer&) {}
    // For a save, in place of `echoed`.
    virtual void takeEcho(Answer&) {}

private:
    void echoed(Answer& answer) final;
    void serverResponse(Answer& answer) final;

    Text askedBy;
};
