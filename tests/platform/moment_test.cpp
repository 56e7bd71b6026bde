#include "platform/moment.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

TEST(Moment, IsBuiltAndReadInLocalTime) {
    constexpr int64_t HOUR = 3600 * 1000, DAY = 24 * HOUR;
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    auto is = [](const Moment& m, int year, int month, int day, int hour, int minute, int weekday) {
        return m.year == year && m.month == month && m.day == day && m.hour == hour && m.minute == minute &&
               m.weekday == weekday;
    };
    EXPECT_EQ(momentOf(1970, 1, 1, 1).milliseconds, 0);
    EXPECT_EQ(momentAt(-1).second, 59);
    EXPECT_TRUE(is(momentOf(1888, 8, 31, 3, 40), 1888, 8, 31, 3, 40, 5));
    EXPECT_TRUE(is(momentOf(2023, 13, 32), 2024, 2, 1, 0, 0, 4));
    // A day is 24 hours long, also when the clocks change in it.
    EXPECT_TRUE(is(momentAt(momentOf(2024, 3, 30, 12).milliseconds + DAY), 2024, 3, 31, 13, 0, 0));
    unsetenv("TZ");
    tzset();
}
