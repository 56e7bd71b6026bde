// A moment in local time.
#pragma once

#include <cstdint>

struct Moment {
    int year, month, day; // months from 1
    int weekday;          // from 0, Sunday
    int hour, minute, second;
    int64_t milliseconds; // since 1970 began in Greenwich; before that, below 0
};

Moment momentAt(int64_t milliseconds);
// Parts beyond their range carry over: 32 January is 1 February.
Moment momentOf(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
