// The server call that buys a story with the user's keys. Keys are the store's own currency. A result below 1
// means that the story was not bought; `Message` then says why.
#pragma once

#include "core/call_for_user.h"

class UserCasePurchase : public CallForUser {
public:
    // The result if the story was bought and `Message` is a message for the player. The game ignores the rest
    // of such an answer: the number of keys that are left, and the new right to play the story. The game
    // learns of the right when `ShopState::checkForChanges` runs next.
    static constexpr int BOUGHT_WITH_MESSAGE = 3232;

    UserCasePurchase() : CallForUser("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void takeRows(Answer& answer) override;
};
