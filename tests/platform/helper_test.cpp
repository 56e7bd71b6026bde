#include "tests/platform/boasting.h"

#include <gtest/gtest.h>

TEST(Helper, AnAnswerLargerThanTheMemoryCountsAsNoAnswer) {
    Helper helper(BOASTING);
    ASSERT_TRUE(helper.take(9, "How much is it?"));
    EXPECT_FALSE(helper.answer());
}
