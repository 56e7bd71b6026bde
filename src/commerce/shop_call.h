// The base class of the calls about carts, gifts and the wishlist. Such a call sends the user's id and runs
// its callback after every answer. It changes the game's own records, in `apply`, only if the server has done
// what was asked.
#pragma once

#include "core/call_for_user.h"

class ShopCall : public CallForUser {
protected:
    using CallForUser::CallForUser;

    virtual void apply(Answer& answer) = 0;

    Variables variables() const override;
    void takeRows(Answer& answer) override;
};

// Adds the id of the session's user in front of a call's own variables.
Variables forUser(Variables own);
