#include "core/date_time.h"

#include <climits>
#include <gtest/gtest.h>

TEST(DateTime, PartsBeyondTheirRangeCarryOver) {
    using namespace std::chrono;
    using namespace std::chrono_literals;
    const struct {
        DateTime time;
        local_days day;
        minutes later;
    } cases[] = {
        {dateTimeOf(1926, 0, 31), local_days(1925y / 12 / 31), 0min},
        {dateTimeOf(1926, 13, 32), local_days(1927y / 2 / 1), 0min},
        {dateTimeOf(1924, -10, 0, 25, -1), local_days(1923y / 1 / 31), 24h + 59min},
        {dateTimeOf(0, 0, 0), local_days(-1y / 11 / 30), 0min},
        {dateTimeOf(-4801, 3, 1), local_days(-4801y / 3 / 1), 0min},
        // std::chrono can't represent such a late year. The expected date is 244 times 400 years after the
        // year 2400.
        {dateTimeOf(100'000, 2, 30), local_days(2400y / 3 / 1) + 244 * days(146'097), 0min},
    };
    for (const auto& [time, day, later] : cases)
        EXPECT_EQ((time - day - later).count(), 0) << day.time_since_epoch().count();
    // Scripts can set any number, so the smallest and the largest must work too.
    EXPECT_LT(dateTimeOf(INT_MIN, INT_MIN, INT_MIN, INT_MIN, INT_MIN),
              dateTimeOf(INT_MAX, INT_MAX, INT_MAX, INT_MAX, INT_MAX));
}

TEST(DateTime, IsReadFromFourteenDigits) {
    EXPECT_EQ(convertToDateFormat("19261304213015"), dateTimeOf(1927, 1, 4, 21, 30, 15));
    for (const Text& none : {Text(), Text("00000000000000"), Text("1926050421301"), Text("1926-5-4 21:30")})
        EXPECT_FALSE(convertToDateFormat(none)) << none;
}
