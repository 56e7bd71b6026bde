#include "commerce/cart_calls.h"

#include "commerce/shop_state.h"
#include "core/global.h"

void UserNewCart::apply(Answer& answer) {
    auto cart = make<Cart>();
    Global::currentUserCartID = cart->cartID = answer["newCartID"];
    Cart::cartDict.add(cart->cartID, cart);
}

void CartCall::takeRows(Answer& answer) {
    // The `message` of the answer if the cart doesn't exist any more. This number is the id of the text "This
    // cart has already been ordered or emptied."
    constexpr auto NO_CART = "700160";
    ShopCall::takeRows(answer);
    if (answer["message"] != NO_CART) return;
    closeCart(cartID);
    ShopState::reload();
}

void CartLineCall::build(const Text& cart, const Product& product, const Variables& more) {
    cartID = cart;
    saves = "cart " + cartID;
    sent = {{"inputCartID", cartID}, {"inputItemID", product.itemID}, {"inputType", product.itemType}};
    sent.insert(sent.end(), more.begin(), more.end());
    sent.emplace_back("inputTipStoryID", product.tipStoryID);
}

void CartLineCall::apply(Answer& answer) {
    auto line = make<CartItem>();
    line->cartID = cartID;
    line->caseID = answer["newCaseID"];
    line->authorTipID = answer["newAuthorTipID"];
    line->isGift = answer.integer("newIsGift");
    line->quantity = answer.integer("newQuantity");
    line->price = numberOf(answer["newPrice"]);
    line->itemOrder = placeInCart(cartID, line->product());
    CartItem::setCartItemDict(line);
    readTotal(answer);
}

void CartLineCall::readTotal(Answer& answer) {
    const auto cart = Cart::cartDict.find(cartID);
    if (!cart) return;
    cart->total = numberOf(answer["newCartTotal"]);
    // Forget the unpaid order for this cart, because the cart may have changed since the order was made.
    cart->transactionID = "0";
}

void UserNewCartItem::build(const Text& cart, const Product& product) {
    CartLineCall::build(cart, product, {{"inputIsGift", 0}});
}

void UserEditCartItem::build(const Text& cart, const Product& product, int isGift, int quantity) {
    CartLineCall::build(cart, product, {{"inputIsGift", isGift}, {"inputQuantity", quantity}});
}

void UserDelCartItem::build(const Text& cart, const Product& unwanted) {
    product = unwanted;
    CartLineCall::build(cart, product, {});
}

void UserDelCartItem::apply(Answer& answer) {
    CartItem::deleteOldItem(cartID, placeInCart(cartID, product));
    readTotal(answer);
}

void UserDeleteCart::build(const Text& cart) {
    cartID = cart;
    saves = "cart " + cartID;
    sent = {{"inputCartID", cartID}, {"inputBuyNowFlag", 0}};
}
