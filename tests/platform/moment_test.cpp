/*
 * Checks how momentAt splits a time into local fields, which needs a time zone one hour ahead of
 * UTC in winter and two in summer.
 */
#include "platform/moment.h"

#include <gtest/gtest.h>

TEST(Moment, ATimeIsConvertedToThePlayersTimeZone) {
    const struct {
        std::time_t time;
        int year, month, day, hour, minute, second;
    } cases[] = {{-1, 1970, 1, 1, 0, 59, 59}, {1'719'873'000, 2024, 7, 2, 0, 30, 0}};
    for (const auto& c : cases) {
        const Moment m = momentAt(c.time);
        EXPECT_EQ(std::tie(m.year, m.month, m.day, m.hour, m.minute, m.second),
                  std::tie(c.year, c.month, c.day, c.hour, c.minute, c.second));
    }
}
