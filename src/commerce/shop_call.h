// The base class of the calls that change carts, gifts and the wishlist. If the server has made the change,
// `apply` makes the same change to the game's own records. If the server has refused, `apply` doesn't run.
#pragma once

#include "core/call_for_user.h"

class ShopCall : public CallForUser {
protected:
    using CallForUser::CallForUser;

    virtual void apply(Answer& answer) = 0;

    Variables variables() const override; // adds the user's id to `sent`
    void takeRows(Answer& answer) override;
};

// Adds the current user's id in front of a call's variables.
Variables forUser(Variables own);
