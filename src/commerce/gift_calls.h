// The server call that gives one of the user's gift copies to a friend. These are its results:
// - 0: the gift failed.
// - 1: the gift was sent.
// - 2: the friend already has the story.
// - 3: the friend's subscription includes the story. Our server never sends this result.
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
