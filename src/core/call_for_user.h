// A call whose answer brings records of the user who made it: friends, carts, orders, rights. When the answer
// comes after their logout, it is not the next user's, and is left unread.
#pragma once

#include "core/base_server.h"

class CallForUser : public BaseServer {
protected:
    using BaseServer::BaseServer;
    virtual void takeRows(Answer&) {}
    // For a save, in place of `echoed`.
    virtual void takeEcho(Answer&) {}

private:
    void echoed(Answer& answer) final {
        if (isStillWanted()) takeEcho(answer);
    }
    void serverResponse(Answer& answer) final {
        if (isStillWanted()) takeRows(answer);
        BaseServer::serverResponse(answer);
    }
};
