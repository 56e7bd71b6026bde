#include "commerce/model/cart.h"

#include "core/global.h"

namespace {

Text keyOf(const Text& cartID, int itemOrder) { return cartID + ":" + textOf(itemOrder); }

} // namespace

void CartItem::setCartItemDict(const Ref<CartItem>& line) {
    cartItemDict.add(keyOf(line->cartID, line->itemOrder), line);
}

void CartItem::deleteOldItem(const Text& cartID, int itemOrder) {
    auto lines = cartItemDict.all();
    cartItemDict.clear();
    for (const auto& line : lines) {
        if (line->cartID == cartID && line->itemOrder == itemOrder) continue;
        if (line->cartID == cartID && line->itemOrder > itemOrder) --line->itemOrder;
        setCartItemDict(line);
    }
}

void Cart::forgetAll() {
    cartDict.clear();
    CartItem::cartItemDict.clear();
    Global::currentUserCartID = "";
}

std::vector<Ref<CartItem>> linesInCart() {
    std::vector<Ref<CartItem>> lines;
    for (const auto& line : CartItem::cartItemDict)
        if (!line->cartID.empty() && line->cartID == Global::currentUserCartID) lines.push_back(line);
    return lines;
}

bool isInCart(const Article& article) {
    for (const auto& line : linesInCart())
        if (line->article() == article) return true;
    return false;
}

double totalOfCart() {
    auto cart = Cart::cartDict.find(Global::currentUserCartID);
    return cart ? cart->total : 0;
}
