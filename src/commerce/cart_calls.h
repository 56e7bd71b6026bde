// The calls that change carts. A line is known by its place, so the calls of one cart keep their turn, and
// every answer is applied.
#pragma once

#include "commerce/model/cart.h"
#include "commerce/shop_call.h"

// The new cart is the open one.
class UserNewCart : public ShopCall {
public:
    UserNewCart() : ShopCall("user/newCart.php", "createCart") { sent = {{"inputBuyNowFlag", 0}}; }

private:
    void apply(Answer& answer) override;
};

class CartLineCall : public ShopCall {
protected:
    using ShopCall::ShopCall;
    void build(const Text& cartID, const Article& article, const Variables& more);
    // Stores the line of the answer, in place of one that stood there.
    void apply(Answer& answer) override;
    void readTotal(Answer& answer);

    Text cartID;
};

class UserNewCartItem : public CartLineCall {
public:
    UserNewCartItem() : CartLineCall("user/addCartItem.php", "createCartItem") {}
    void build(const Text& cartID, const Article& article);
};

class UserEditCartItem : public CartLineCall {
public:
    UserEditCartItem() : CartLineCall("user/editCartItem.php", "editCartItem") {}
    void build(const Text& cartID, const Article& article, int isGift, int quantity);
};

class UserDelCartItem : public CartLineCall {
public:
    UserDelCartItem() : CartLineCall("user/delCartItem.php", "deleteCartItemRecord") {}
    void build(const Text& cartID, const Article& article);

private:
    void apply(Answer& answer) override;
};

// No cart is open afterwards.
class UserDeleteCart : public ShopCall {
public:
    UserDeleteCart() : ShopCall("user/delCart.php", "deleteCartRecord") {}
    void build(const Text& cartID);

private:
    void apply(Answer& answer) override;

    Text cartID;
};
