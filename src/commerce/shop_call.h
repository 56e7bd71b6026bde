// What the calls about carts, gifts and wishes share: they name the user, call back on every answer, and
// change the client's records only when the server has done as it was asked.
#pragma once

#include "core/call_for_user.h"

class ShopCall : public CallForUser {
protected:
    using CallForUser::CallForUser;

    virtual void apply(Answer& answer) = 0;

    Variables variables() const override;
    void takeRows(Answer& answer) override;
};

// A call's own variables, behind the session's user.
Variables forUser(Variables own);
