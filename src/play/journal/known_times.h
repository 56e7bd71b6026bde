// When the known events happened, as far as the player knows, measured for the time band: one unit is one
// minute, from the midnight before the earliest of them. These are the story's times, which know no zones.
#pragma once

#include "platform/text.h"

#include <chrono>
#include <optional>
#include <vector>

struct KnownTimes {
    static constexpr int HOUR = 60, DAY = 24 * HOUR, WEEK = 7 * DAY;
    using Time = std::chrono::local_seconds;

    // Of 14 digits; empty when they are no time, such as all 0.
    static std::optional<Time> convertToDateFormat(const Text& digits);
    // From the play's records. An event without both known times is left out.
    static KnownTimes sortDates();

    struct Span {
        Text eventID;
        Time start, end;
        double x = 0, width = 0;
    };
    std::vector<Span> spans; // by their starts

    std::chrono::local_days firstDay{};
    double length = 0; // whole days, and beyond one week whole weeks
    bool isInWeeks() const { return length > WEEK; }
    // Two of them share a moment, ends included, or begin closer to each other than that.
    bool doAnyCollide(double room = 0) const;
};
