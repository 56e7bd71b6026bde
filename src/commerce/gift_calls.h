// The server call that gives one of the user's gift copies to a friend. The result is 1 if the gift was sent,
// 0 if it failed, 2 if the friend already has the story, and 3 if the friend's subscription includes the
// story.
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
