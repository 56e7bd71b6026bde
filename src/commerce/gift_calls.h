// The other ways to a story, a gift and a key; and the calls of the wishlist.
#pragma once

#include "commerce/shop_call.h"

// Gives a friend one of the user's gift copies. Result 2: the friend has the story; 3: has a plan with it.
class UserGiftStory : public ShopCall {
public:
    UserGiftStory() : ShopCall("user/userGiftStory.php", "giftStory") {}
    void build(const Text& caseID, const Text& friendID);

private:
    void apply(Answer& answer) override;

    Text caseID;
};

// Buys a story with the user's keys. Below 1 it is not bought and `Message` says why; 3232 is a purchase that
// changes no record here, and has a `Message` of its own.
class UserCasePurchase : public BaseServer {
public:
    UserCasePurchase() : BaseServer("user/userCasePurchase.php", "purchaseACaseNow") {}
    void build(const Text& sourceCaseID);

private:
    void serverResponse(Answer& answer) override;
};

class WishCall : public ShopCall {
public:
    void build(const Text& caseID, const Text& bundleID = "0", const Text& quillmarkSubscriptionID = "0");

protected:
    using ShopCall::ShopCall;

    Text caseID, bundleID, quillmarkSubscriptionID;
};

class UserNewWishlistItem : public WishCall {
public:
    UserNewWishlistItem() : WishCall("user/addWishlistItem.php", "createWishlistItem") {}

private:
    void apply(Answer& answer) override;
};

class UserDeleteWishlistItem : public WishCall {
public:
    UserDeleteWishlistItem() : WishCall("user/delWishlistItem.php", "deleteWishlistItem") {}

private:
    void apply(Answer& answer) override;
};
