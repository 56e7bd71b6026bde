// The server calls that add something to the user's wishlist or remove it.
#pragma once

#include "commerce/shop_call.h"

class WishCall : public ShopCall {
public:
    // An omitted bundle or subscription is sent as "0", not as an empty text, and a removal then
    // matches only an entry that has "0" there.
    void build(const Text& caseID, const Text& bundleID = "0", const Text& quillmarkSubscriptionID = "0");

protected:
    using ShopCall::ShopCall;

    // Kept from `build` so that a removal can find its entry; an addition takes its IDs from the
    // answer.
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
