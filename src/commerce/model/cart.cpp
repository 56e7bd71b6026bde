#include "commerce/model/cart.h"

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
