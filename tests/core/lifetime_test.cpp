#include "core/lifetime.h"

#include <gtest/gtest.h>

TEST(Lifetime, AnEndSetsBackItsOwnStateAndNoCopy) {
    OfPlay<Text> place = "inn";
    OfPlay<int> score = 3;
    OfSession<Text> user = "anna";
    place = "mill", score = 4, user = "ben";
    const ThisPlay play;
    auto left = place;
    endLife(Life::play);
    EXPECT_TRUE(play.isOver());
    EXPECT_EQ(place, "inn");
    EXPECT_EQ(score, 3);
    EXPECT_EQ(left, "mill");
    EXPECT_EQ(user, "ben");
}
