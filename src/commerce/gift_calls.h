// The server call that gives one of the user's gift copies to a friend. Result 2 means that the friend
// already has the story, and 3 that the friend's subscription includes it.
#pragma once

#include "commerce/shop_call.h"

class UserGiftStory : public ShopCall {
public:
    UserGiftStory() : ShopCall("user/userGiftStory.php", "giftStory") {}
    void build(const Text& caseID, const Text& friendID);

private:
    void apply(Answer& answer) override;

    Text caseID;
};
