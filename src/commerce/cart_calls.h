// The server calls that create, change and delete carts. Calls for the same cart run one after the other.
// When the server has accepted a call, the game changes its own records too.
//
// A call names a line of the cart by its Product, and never by its number, because the server can give the
// lines new numbers.
#pragma once

#include "commerce/model/cart.h"
#include "commerce/shop_call.h"

// Creates a cart. It becomes the open cart, into which the player puts stories and tips.
class UserNewCart : public ShopCall {
public:
    UserNewCart() : ShopCall("user/newCart.php", "createCart") { sent = {{"inputBuyNowFlag", 0}}; }

private:
    void apply(Answer& answer) override;
};

// The base class of the calls that change or delete a cart. If the cart doesn't exist any more, the player
// has probably paid for it in the browser. The game then removes its own record of the cart, and reloads what
// the player owns.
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
    // Stores the line that the answer describes. This replaces the cart's earlier line for the same Product.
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
