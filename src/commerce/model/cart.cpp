#include "commerce/model/cart.h"

#include "commerce/model/transaction.h"
#include "core/global.h"

namespace {

Text keyOf(const Text& cartID, int itemOrder) { return cartID + ":" + textOf(itemOrder); }

// How many copies of a line the payment leaves in its cart.
int copiesLeft(const CartItem& line, bool isOfOrder, const std::vector<Ref<TransactionItem>>& paid) {
    int left = line.quantity;
    for (const auto& bought : paid) {
        if (isOfOrder && bought->article() == line.article())
            left -= bought->quantity;
        else if (!line.isTip() && !line.isGift && !bought->isGift && bought->article() == line.article())
            --left;
    }
    return std::max(0, left);
}

std::vector<Ref<CartItem>> linesOf(const Text& cartID) {
    std::vector<Ref<CartItem>> lines;
    for (const auto& line : CartItem::cartItemDict)
        if (line->cartID == cartID) lines.push_back(line);
    return lines;
}

void closeEmptyCarts() {
    Cart::cartDict.removeIf([](const Cart& cart) { return linesOf(cart.cartID).empty(); });
    if (Cart::cartDict.has(Global::currentUserCartID)) return;
    Global::currentUserCartID = Cart::cartDict.empty() ? Text("") : Cart::cartDict.all().back()->cartID;
}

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

std::vector<Ref<CartItem>> linesInCart() {
    return Global::currentUserCartID.empty() ? std::vector<Ref<CartItem>>()
                                             : linesOf(Global::currentUserCartID);
}

Ref<Cart> cartAfterOpenOne() {
    auto carts = Cart::cartDict.all();
    const auto open = std::ranges::find(carts, Global::currentUserCartID, &Cart::cartID);
    if (open != carts.end()) {
        std::rotate(carts.begin(), open, carts.end());
        carts.erase(carts.begin());
    }
    for (const auto& cart : carts)
        if (!linesOf(cart->cartID).empty()) return cart;
    return {};
}

Ref<Cart> cartOfOnly(const Article& article) {
    for (const auto& cart : Cart::cartDict) {
        const auto lines = linesOf(cart->cartID);
        if (lines.size() == 1 && lines[0]->article() == article && lines[0]->quantity == 1) return cart;
    }
    return {};
}

bool isInCart(const Article& article) {
    for (const auto& line : linesInCart())
        if (line->article() == article) return true;
    return false;
}

int placeInCart(const Text& cartID, const Article& article) {
    const auto lines = linesOf(cartID);
    for (const auto& line : lines)
        if (line->article() == article) return line->itemOrder;
    return int(lines.size()) + 1;
}

double totalOfCart() {
    auto cart = Cart::cartDict.find(Global::currentUserCartID);
    return cart ? cart->total : 0;
}

void closeCart(const Text& cartID) {
    CartItem::cartItemDict.removeIf([&](const CartItem& line) { return line.cartID == cartID; });
    Cart::cartDict.remove(cartID);
    closeEmptyCarts();
}

void takeOutOfCarts(const Text& transactionID, const std::vector<Ref<TransactionItem>>& paid) {
    std::vector<Ref<CartItem>> gone;
    for (const auto& line : CartItem::cartItemDict) {
        const auto cart = Cart::cartDict.find(line->cartID);
        const int left = copiesLeft(*line, cart && cart->transactionID == transactionID, paid);
        if (left == line->quantity) continue;
        const double price = line->price * left / line->quantity;
        if (cart) cart->total = std::round(100 * (cart->total + price - line->price)) / 100;
        line->price = price;
        line->quantity = left;
        line->isGift = !line->isTip();
        if (left == 0) gone.push_back(line);
    }
    for (const auto& line : gone) CartItem::deleteOldItem(line->cartID, line->itemOrder);
    closeEmptyCarts();
}
