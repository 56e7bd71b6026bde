// When the known events happened, as far as the player knows. The times are converted for the timeline:
// positions and lengths are in minutes, and position 0 is the beginning of the earliest event's day.
#pragma once

#include "core/date_time.h"

#include <vector>

struct KnownTimes {
    static constexpr int HOUR = 60, DAY = 24 * HOUR, WEEK = 7 * DAY;

    // Returns when the story's events began and ended, as far as the player knows. Leaves out an event if the
    // player doesn't know its start or its end.
    static KnownTimes sortDates();

    struct Span {
        Text eventID;
        DateTime start, end;
        double x = 0, width = 0;
    };
    std::vector<Span> spans; // sorted by their starts

    std::chrono::local_days firstDay{};
    // Length of the whole timeline in minutes. Always a number of whole days, or of whole weeks if the
    // timeline is longer than one week. 0 if `spans` is empty.
    double length = 0;
    bool isInWeeks() const { return length > WEEK; }
    // Returns whether two events overlap or touch each other, or begin less than `room` minutes apart.
    bool doAnyCollide(double room = 0) const;
};
