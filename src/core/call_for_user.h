// The base class of calls whose answer has records for the current user, such as friends, carts or orders. If
// the user logs out before the answer comes, the records are ignored.
#pragma once

#include "core/base_server.h"

class CallForUser : public BaseServer {
protected:
    using BaseServer::BaseServer;
    virtual void takeRows(Answer&) {}
    // Reads the saved record, which the server sends back in its answer to a save. Subclasses override this
    // function instead of `BaseServer::echoed`, which would run even after a logout.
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
