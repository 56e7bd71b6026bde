// When the known events happened, as far as the player knows, measured for the time band: one unit is one
// minute, from the midnight before the earliest of them.
#pragma once

#include "core/date_time.h"

#include <vector>

struct KnownTimes {
    static constexpr int HOUR = 60, DAY = 24 * HOUR, WEEK = 7 * DAY;

    // From the play's records. An event without both known times is left out.
    static KnownTimes sortDates();

    struct Span {
        Text eventID;
        DateTime start, end;
        double x = 0, width = 0;
    };
    std::vector<Span> spans; // by their starts

    std::chrono::local_days firstDay{};
    double length = 0; // whole days, and beyond one week whole weeks
    bool isInWeeks() const { return length > WEEK; }
    // Two of them share a moment, ends included, or begin closer to each other than that.
    bool doAnyCollide(double room = 0) const;
};
