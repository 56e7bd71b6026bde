// The server call that buys a story with keys, the store's own currency. No button leads to this call yet. A
// result below 1 means that the story was not bought; `Message` then says why.
#pragma once

#include "core/call_for_user.h"

class UserCasePurchase : public CallForUser {
public:
    // If the answer's `result` has this value, the story was bought, and `Message` has a text for the player.
    // The game uses nothing else from such an answer. So the story stays locked until the game next downloads
    // the user's rights, for example in `ShopState::checkForChanges`.
    static constexpr int BOUGHT_WITH_MESSAGE = 3232;

    UserCasePurchase() : CallForUser("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void takeRows(Answer& answer) override;
};
