// The server call that buys a story with the user's keys. Keys are the store's own currency. A result below 1
// means that the story was not bought; `Message` then says why.
#pragma once

#include "core/call_for_user.h"

class UserCasePurchase : public CallForUser {
public:
    // This result means that the story was bought, and that `Message` is a message for the player. But the
    // game reads the user's keys and the new right to play the story only if the result is 1. After
    // BOUGHT_WITH_MESSAGE, the game learns that the user may play the story when `ShopState::checkForChanges`
    // runs next, for example when a story page opens.
    static constexpr int BOUGHT_WITH_MESSAGE = 3232;

    UserCasePurchase() : CallForUser("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void takeRows(Answer& answer) override;
};
