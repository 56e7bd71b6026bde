// The user's shopping carts, as the server knows them, and their lines.
#pragma once

#include "core/registry.h"

class Cart : public Object {
public:
    Text cartID;
    double total = 0; // in dollars

    static inline Registry<Cart> cartDict;
};

class CartItem : public Object {
public:
    static constexpr unsigned TYPE_STORY = 1, TYPE_AUTHORTIP = 4;

    Text cartID;
    int itemOrder = 0; // in its cart, from 1 on without a gap
    Text caseID;       // the story's `sourceCaseID`; of a tip, the story whose author gets it
    Text authorTipID;  // "0" for what is no tip
    int isGift = 0;    // 1 for yes
    int quantity = 0;
    double price = 0; // of the whole quantity, in dollars

    // The lines of all carts, by cart and order.
    static inline Registry<CartItem> cartItemDict;
    static void setCartItemDict(const Ref<CartItem>& line);
    // Closes the gap that the line leaves in its cart.
    static void deleteOldItem(const Text& cartID, int itemOrder);
};
