// When the known events happened, as far as the player knows. The times are converted for the timeline:
// positions and lengths are in minutes, and position 0 is the midnight before the earliest event.
#pragma once

#include "core/date_time.h"

#include <vector>

struct KnownTimes {
    static constexpr int HOUR = 60, DAY = 24 * HOUR, WEEK = 7 * DAY;

    // Returns the times from the play's records. Leaves out events whose start or end the player doesn't
    // know.
    static KnownTimes sortDates();

    struct Span {
        Text eventID;
        DateTime start, end;
        double x = 0, width = 0;
    };
    std::vector<Span> spans; // sorted by their starts

    std::chrono::local_days firstDay{};
    double length = 0; // a multiple of DAY, or of WEEK if it is longer than one week
    bool isInWeeks() const { return length > WEEK; }
    // Returns whether two events overlap or touch each other, or begin less than `room` minutes apart.
    bool doAnyCollide(double room = 0) const;
};
