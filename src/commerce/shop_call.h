// The base class of the calls that change carts, gifts and the wishlist. A ShopCall sends the user's id with
// its variables. If the server has made the change, `apply` makes the same change to the game's own records.
// If the server has refused, `apply` doesn't run, but the callback still does.
#pragma once

#include "core/call_for_user.h"

class ShopCall : public CallForUser {
protected:
    using CallForUser::CallForUser;

    virtual void apply(Answer& answer) = 0;

    Variables variables() const override;
    void takeRows(Answer& answer) override;
};

// Returns the variables `own` of a call, with the id of the current user before them.
Variables forUser(Variables own);
