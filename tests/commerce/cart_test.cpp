#include "commerce/model/cart.h"

#include <gtest/gtest.h>

namespace {

void addLine(const char* cartID, int order, const char* story) {
    auto line = make<CartItem>();
    line->cartID = cartID;
    line->itemOrder = order;
    line->caseID = story;
    CartItem::setCartItemDict(line);
}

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

TEST(CartItem, ALineThatGoesLeavesNoGap) {
    for (int order : {1, 2, 3}) addLine("7", order, "a");
    addLine("8", 3, "b");
    addLine("7", 3, "c");
    EXPECT_EQ(lines(), "7:1=a 7:2=a 7:3=c 8:3=b ");
    CartItem::deleteOldItem("7", 2);
    EXPECT_EQ(lines(), "7:1=a 7:2=c 8:3=b ");
}
