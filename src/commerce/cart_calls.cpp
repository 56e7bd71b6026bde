#include "commerce/cart_calls.h"

#include "account/form_message.h"
#include "core/global.h"

void UserNewCart::apply(Answer& answer) {
    auto cart = make<Cart>();
    Global::currentUserCartID = cart->cartID = answer["newCartID"];
    Cart::cartDict.add(cart->cartID, cart);
}

void CartLineCall::build(const Text& cart, const Article& article, const Variables& more) {
    cartID = cart;
    saves = "cart " + cartID;
    sent = {{"inputCartID", cartID}, {"inputItemID", article.itemID}, {"inputType", article.itemType}};
    sent.insert(sent.end(), more.begin(), more.end());
    sent.emplace_back("inputTipStoryID", article.tipStoryID);
}

void CartLineCall::apply(Answer& answer) {
    auto line = make<CartItem>();
    line->cartID = cartID;
    line->itemOrder = answer.integer("newCartOrder");
    line->caseID = answer["newCaseID"];
    line->authorTipID = answer["newAuthorTipID"];
    line->isGift = answer.integer("newIsGift");
    line->quantity = answer.integer("newQuantity");
    line->price = numberOf(answer["newPrice"]);
    CartItem::setCartItemDict(line);
    readTotal(answer);
}

void CartLineCall::readTotal(Answer& answer) {
    if (auto cart = Cart::cartDict.find(cartID)) cart->total = numberOf(answer["newCartTotal"]);
}

void UserNewCartItem::build(const Text& cart, const Article& article) {
    CartLineCall::build(cart, article, {{"inputIsGift", 0}});
}

void UserEditCartItem::build(const Text& cart, const Article& article, int isGift, int quantity) {
    CartLineCall::build(cart, article, {{"inputIsGift", isGift}, {"inputQuantity", quantity}});
}

void UserDelCartItem::build(const Text& cart, const Article& article) {
    CartLineCall::build(cart, article, {});
}

void UserDelCartItem::apply(Answer& answer) {
    CartItem::deleteOldItem(cartID, answer.integer("oldItemOrder"));
    readTotal(answer);
}

void UserDeleteCart::build(const Text& cartID) {
    saves = "cart " + cartID;
    sent = {{"inputCartID", cartID}, {"inputBuyNowFlag", 0}};
}

void UserDeleteCart::apply(Answer&) { Global::currentUserCartID = ""; }

// --- the way into the cart ---

void IntoCart::run(const Call& whenDone) {
    if (Global::currentUserCartID.empty()) return runWithNewCart(whenDone);
    done = whenDone;
    addLines();
}

void IntoCart::runWithNewCart(const Call& whenDone) {
    done = whenDone;
    auto call = make<UserNewCart>();
    call->whenLost = {hold(this), &IntoCart::cartCreated};
    call->runServerCall(call->whenLost);
}

// A lost call comes without an answer.
bool IntoCart::wasAccepted(Answer* answer) {
    if (answer && answer->result() != 1) refusal = FormMessage::reasonOf(*answer);
    return answer && answer->result() == 1;
}

void IntoCart::cartCreated(Answer* answer) {
    if (wasAccepted(answer))
        addLines();
    else
        done(this);
}

void IntoCart::addLines() {
    for (const Article& article : wanted) {
        auto call = make<UserNewCartItem>(Global::currentUserCartID, article);
        call->whenLost = {hold(this), &IntoCart::lineAnswered, article};
        call->runServerCall(call->whenLost);
    }
}

void IntoCart::lineAnswered(const Article& article, Answer* answer) {
    if (wasAccepted(answer)) added.push_back(article);
    if (++answered == wanted.size()) done(this);
}

void IntoCart::showRefusal() const {
    if (isRefused()) FormMessage::failed(refusal);
}
