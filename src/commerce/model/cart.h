// The user's shopping carts, as the server knows them, and the lines in them. At most one cart is open
// (`Global::currentUserCartID`): the player adds stories and tips to the open cart, and orders it at the
// checkout.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

#include <set>

class Cart : public Object {
public:
    Text cartID;
    double total = 0;         // in dollars
    Text transactionID = "0"; // the unpaid order for what the cart holds now; "0" if there is none
    bool isOrdered() const { return leadingInteger(transactionID) > 0; }

    static inline OfSession<Registry<Cart>> cartDict;
};

// What the shop sells: a story, or a tip for a story's author. Server calls about a line of a cart send these
// fields to name it. A cart has only one line for each Product.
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

// The fields that a line in a cart and a line in an order have in common.
class ShopLine : public Object {
public:
    int itemOrder = 0; // the line's place in the cart or order: 1, 2, 3 …
    Text caseID;       // `sourceCaseID` of the story, or of the story whose author gets the tip
    Text authorTipID;  // "0" if the line is not a tip
    bool isGift = false;
    int quantity = 0;
    double price = 0; // for the whole quantity, in dollars

    bool isTip() const { return leadingInteger(authorTipID) > 0; }
    Product product() const { return isTip() ? Product::tip(authorTipID, caseID) : Product::story(caseID); }
};

class CartItem : public ShopLine {
public:
    Text cartID;

    // The lines of all carts. The key has the cart's id and the line's `itemOrder`, such as "7:1".
    // `setCartItemDict` stores a line under its key, and replaces the line that was there before.
    static inline OfSession<Registry<CartItem>> cartItemDict;
    static void setCartItemDict(const Ref<CartItem>& line);
    // Removes a line from a cart, and lowers the `itemOrder` of the lines after it by one.
    static void deleteOldItem(const Text& cartID, int itemOrder);
};

// Returns the lines of the open cart, without those of other carts.
std::vector<Ref<CartItem>> linesInCart();
// Returns the next cart after the open one, and skips carts that have no lines. After the last cart comes the
// first one again. Returns an empty Ref if no other cart has lines.
Ref<Cart> cartAfterOpenOne();
// Searches the player's carts for one that holds one copy of `product` and nothing else. Returns an empty Ref
// if there is no such cart.
Ref<Cart> cartOfOnly(const Product& product);
bool isInCart(const Product& product);
// Returns the `itemOrder` of a product's line in a cart. If the cart has no such line, returns the
// `itemOrder` for a new line at the end.
int placeInCart(const Text& cartID, const Product& product);
// Returns the total of the open cart in dollars; 0 if no cart is open.
double totalOfCart();
// Returns the lines and the total of the open cart as texts. Compare two results to find out whether the cart
// has changed in the meantime.
std::set<Text> contentOfCart();

// Removes a cart with its lines. Also removes all carts without lines, so that no empty cart is opened. If
// the open cart is removed, the last remaining cart becomes the open one.
void closeCart(const Text& cartID);
