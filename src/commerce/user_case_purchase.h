// The server call that buys a story with the user's keys. A result below 1 means that the story was not
// bought; `Message` then says why.
#pragma once

#include "core/call_for_user.h"

class UserCasePurchase : public CallForUser {
public:
    // The result of a purchase for which the server has its own message to the player. The game's records of
    // rights and keys don't change in this case.
    static constexpr int BOUGHT_WITH_MESSAGE = 3232;

    UserCasePurchase() : CallForUser("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void takeRows(Answer& answer) override;
};
