/*
 * Checks the client's own lists of carts and cart lines without a server: which cart is open next,
 * and how lines are numbered.
 */
#include "commerce/model/cart.h"
#include "commerce/model/shop_tables.h"
#include "core/global.h"

#include <gtest/gtest.h>

namespace {

void addLine(const char* cartID, int order, const char* story) {
    auto line = make<CartItem>();
    line->cartID = cartID;
    line->itemOrder = order;
    line->caseID = story;
    CartItem::setCartItemDict(line);
}

// Lists the lines in dictionary order and checks on the way that each can be found under the key
// made from its current fields.
std::string lines() {
    std::string all;
    for (const auto& line : CartItem::cartItemDict) {
        Text key = line->cartID + ":" + textOf(line->itemOrder);
        EXPECT_EQ(CartItem::cartItemDict.find(key), line);
        all += (key + "=" + line->caseID + " ").str();
    }
    return all;
}

} // namespace

TEST(Cart, ClosingTheOpenCartOpensTheLastOneLeft) {
    readCarts(Json::parse(R"([{"cartID": "7"}, {"cartID": "8"}, {"cartID": "9"}])"));
    for (const char* cartID : {"7", "8", "9"}) addLine(cartID, 1, "a");
    Global::currentUserCartID = "8";
    EXPECT_EQ(cartAfterOpenOne()->cartID, "9") << "the open cart is followed by the next one in the list";
    // Closing "9", the last cart, opens "8" and not "7".
    Global::currentUserCartID = "9";
    for (const char* open : {"9", "8"}) {
        EXPECT_EQ(Global::currentUserCartID, open);
        closeCart(open);
    }
}

TEST(CartItem, RemovingALineMovesTheLaterOnesUp) {
    for (int order : {1, 2, 3}) addLine("7", order, "a");
    addLine("8", 3, "b");
    addLine("7", 3, "c");
    EXPECT_EQ(lines(), "7:1=a 7:2=a 7:3=c 8:3=b ");
    CartItem::deleteOldItem("7", 2);
    EXPECT_EQ(lines(), "7:1=a 7:2=c 8:3=b ");
}
