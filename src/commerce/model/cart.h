// The user's shopping carts, as the server knows them, and their lines.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

#include <set>

class Cart : public Object {
public:
    Text cartID;
    double total = 0;         // in dollars
    Text transactionID = "0"; // the order of what lies in it that still waits to be paid
    bool isOrdered() const { return leadingInteger(transactionID) > 0; }

    static inline OfSession<Registry<Cart>> cartDict;
};

// What a line is of, as the server's calls name it. A cart has each one once.
struct Product {
    static constexpr int TYPE_STORY = 1, TYPE_AUTHORTIP = 4;

    static Product story(const Text& sourceCaseID) { return {sourceCaseID, TYPE_STORY, "0"}; }
    static Product tip(const Text& authorTipID, const Text& sourceCaseID) {
        return {authorTipID, TYPE_AUTHORTIP, sourceCaseID};
    }
    bool operator==(const Product&) const = default;

    Text itemID;
    int itemType = TYPE_STORY;
    Text tipStoryID;
};

// What the lines of carts and of orders have in common.
class ShopLine : public Object {
public:
    int itemOrder = 0; // in its cart, from 1 on without a gap
    Text caseID;       // the story's `sourceCaseID`; of a tip, the story whose author gets it
    Text authorTipID;  // "0" for what is no tip
    bool isGift = false;
    int quantity = 0;
    double price = 0; // of the whole quantity, in dollars

    bool isTip() const { return leadingInteger(authorTipID) > 0; }
    Product product() const { return isTip() ? Product::tip(authorTipID, caseID) : Product::story(caseID); }
};

class CartItem : public ShopLine {
public:
    Text cartID;

    // The lines of all carts, by cart and order.
    static inline OfSession<Registry<CartItem>> cartItemDict;
    static void setCartItemDict(const Ref<CartItem>& line);
    // Closes the gap that the line leaves in its cart.
    static void deleteOldItem(const Text& cartID, int itemOrder);
};

// The lines of the open cart. Those of the others are never among them.
std::vector<Ref<CartItem>> linesInCart();
// The next one that holds something, round and round; empty without one. A story that is bought by itself has
// a cart of its own.
Ref<Cart> cartAfterOpenOne();
// The one that holds one copy of this and nothing else, if there is one.
Ref<Cart> cartOfOnly(const Product& product);
bool isInCart(const Product& product);
// Behind the last line for what is not in that cart.
int placeInCart(const Text& cartID, const Product& product);
// 0 without one.
double totalOfCart();
// What the open cart holds and what that costs, to tell whether either has changed since.
std::set<Text> contentOfCart();

// With its lines. The last one left is open.
void closeCart(const Text& cartID);
