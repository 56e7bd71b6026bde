// The server call that buys a story with the user's keys. Keys are the store's own currency. A result below 1
// means that the story was not bought; `Message` then says why.
#pragma once

#include "core/call_for_user.h"

class UserCasePurchase : public CallForUser {
public:
    // The result if the story was bought and `Message` has a text for the player. The game uses nothing else
    // from such an answer, so the story stays locked at first. The next call of `ShopState::checkForChanges`
    // unlocks it, because it asks the server which stories the user may play.
    static constexpr int BOUGHT_WITH_MESSAGE = 3232;

    UserCasePurchase() : CallForUser("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void takeRows(Answer& answer) override;
};
