#include "core/lifetime.h"
#include "tests/support/left_behind.h"

#include <gtest/gtest-spi.h>

inline OfRun<int> keptTooLong = 0;
inline OfPlay<int> keptForThePlay = 0;

TEST(Lifetime, TheEndOfAPlayResetsItsStateButNoCopies) {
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

TEST(Lifetime, StateThatOutlivesAPlayByMistakeIsReported) {
    rememberSharedState(Life::play);
    keptTooLong = keptForThePlay = 1;
    endLife(Life::play);
    EXPECT_NONFATAL_FAILURE(expectNothingLeftBehind(Life::play), "keptTooLong has changed");
    keptTooLong = 0;
}
