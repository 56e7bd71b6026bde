/*
 * Answers questions about the carts from two shared registries, one of carts and one of the lines
 * of all carts, and from `Global::currentUserCartID`. `linesOf` picks out the lines of one cart
 * for the searches. Changes must keep each line's key in step with its `itemOrder`, and the open
 * cart's id in step with `cartDict`.
 */
#include "commerce/model/cart.h"

#include "core/global.h"

namespace {

Text keyOf(const Text& cartID, int itemOrder) { return cartID + ":" + textOf(itemOrder); }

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
        // With carts A, B, C, D and B open, this gives B, C, D, A, and without B the search order
        // is C, D, A.
        std::rotate(carts.begin(), open, carts.end());
        carts.erase(carts.begin());
    }
    for (const auto& cart : carts)
        if (!linesOf(cart->cartID).empty()) return cart;
    return {};
}

Ref<Cart> cartOfOnly(const Product& product) {
    for (const auto& cart : Cart::cartDict) {
        const auto lines = linesOf(cart->cartID);
        if (lines.size() == 1 && lines[0]->product() == product && lines[0]->quantity == 1) return cart;
    }
    return {};
}

bool isInCart(const Product& product) {
    for (const auto& line : linesInCart())
        if (line->product() == product) return true;
    return false;
}

int placeInCart(const Text& cartID, const Product& product) {
    const auto lines = linesOf(cartID);
    for (const auto& line : lines)
        if (line->product() == product) return line->itemOrder;
    // This place is free because a cart's lines are numbered from 1 without gaps, as
    // `deleteOldItem` keeps them.
    return int(lines.size()) + 1;
}

double totalOfCart() {
    auto cart = Cart::cartDict.find(Global::currentUserCartID);
    return cart ? cart->total : 0;
}

std::set<Text> contentOfCart() {
    std::set<Text> content{textOf(totalOfCart())};
    for (const auto& line : linesInCart())
        content.insert(textOf(line->quantity) + " " + line->caseID + " " + line->authorTipID + " " +
                       textOf(line->price));
    return content;
}

void closeCart(const Text& cartID) {
    CartItem::cartItemDict.removeIf([&](const CartItem& line) { return line.cartID == cartID; });
    Cart::cartDict.remove(cartID);
    // Comes last, because it chooses the new open cart from those that remain.
    closeEmptyCarts();
}
