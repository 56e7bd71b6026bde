// Buys a story with the user's keys. With a result below 1 it is not bought, and `Message` says why.
#pragma once

#include "core/call_for_user.h"

class UserCasePurchase : public CallForUser {
public:
    // A result: no record changes here, and `Message` is what the player is told.
    static constexpr int BOUGHT_WITH_MESSAGE = 3232;

    UserCasePurchase() : CallForUser("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void takeRows(Answer& answer) override;
};
