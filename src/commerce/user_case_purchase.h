// The server call that buys a story with the user's keys. A result below 1 means that the story was not
// bought; `Message` then says why.
#pragma once

#include "core/call_for_user.h"

class UserCasePurchase : public CallForUser {
public:
    // This result means that the story was bought, and that `Message` is a message for the player. The game
    // doesn't update its records of the user's rights and keys then.
    static constexpr int BOUGHT_WITH_MESSAGE = 3232;

    UserCasePurchase() : CallForUser("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void takeRows(Answer& answer) override;
};
