// The calls that change carts. Those of one cart keep their turn, and every answer is applied. A line is
// known by its article: the places that the server tells are others when something has been paid in the
// browser meanwhile.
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

// For a cart that is gone on the server, it is here too.
class CartCall : public ShopCall {
protected:
    using ShopCall::ShopCall;
    void takeRows(Answer& answer) override;

    Text cartID;
};

class CartLineCall : public CartCall {
protected:
    using CartCall::CartCall;
    void build(const Text& cartID, const Product& product, const Variables& more);
    // Stores the line of the answer, in place of the one that it was.
    void apply(Answer& answer) override;
    void readTotal(Answer& answer);
};

class UserNewCartItem : public CartLineCall {
public:
    UserNewCartItem() : CartLineCall("user/addCartItem.php", "createCartItem") {}
    void build(const Text& cartID, const Product& product);
};

class UserEditCartItem : public CartLineCall {
public:
    UserEditCartItem() : CartLineCall("user/editCartItem.php", "editCartItem") {}
    void build(const Text& cartID, const Product& product, int isGift, int quantity);
};

class UserDelCartItem : public CartLineCall {
public:
    UserDelCartItem() : CartLineCall("user/delCartItem.php", "deleteCartItemRecord") {}
    void build(const Text& cartID, const Product& product);

private:
    void apply(Answer& answer) override;

    Product product;
};

class UserDeleteCart : public CartCall {
public:
    UserDeleteCart() : CartCall("user/delCart.php", "deleteCartRecord") {}
    void build(const Text& cartID);

private:
    void apply(Answer&) override { closeCart(cartID); }
};
