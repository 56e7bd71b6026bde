#include "tests/platform/announcing_too_much.h"

#include <gtest/gtest.h>

TEST(Helper, AnAnswerLargerThanTheMemoryCountsAsNoAnswer) {
    Helper helper(ANNOUNCING_TOO_MUCH);
    ASSERT_TRUE(helper.take(9, "How much is it?"));
    EXPECT_FALSE(helper.answer());
}
