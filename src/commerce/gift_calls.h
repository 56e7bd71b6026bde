// Gives a friend one of the user's gift copies. Result 2: the friend has the story; 3: has a plan with it.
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
