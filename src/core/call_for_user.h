// The base class of calls whose answer has records of the current user, such as friends, carts or orders. If
// the user logs out before the answer comes, the records are ignored, because they don't belong to the next
// user.
#pragma once

#include "core/base_server.h"

class CallForUser : public BaseServer {
protected:
    using BaseServer::BaseServer;
    virtual void takeRows(Answer&) {}
    // Reads the answer to a save. Calls that save something override this instead of `echoed`.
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
