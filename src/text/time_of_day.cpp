/*
 * Fills the gaps of translated forms with the parts of a date or time. The functions for times
 * pass the hour in both the 12-hour and the 24-hour form, so each language's form can pick the one
 * it needs. `formatStamp` cuts a stamp into pieces and gets its time through `formatTime`.
 */
#include "text/time_of_day.h"

#include "core/text_utility.h"
#include "text/filled_text.h"
#include "text/text_font.h"
#include "text/texts.h"

#include <cmath>

namespace {

constexpr int NOON = 12;

Text hourOnClock(double hour) {
    double shown = std::fmod(hour, NOON);
    // The remainder is 1 for 13, but 0 for both 0 and 12, which a clock shows as 12.
    return textOf(shown == 0 ? NOON : shown);
}

Text timeOfDay(double hour) { return TextIDs::getText(hour >= NOON ? TextIDs::PM : TextIDs::AM); }

Text clockTime(const Text& hour12, const Text& hour, const Text& minute, const Text& half) {
    return TextIDs::filled(TextIDs::ClockTime,
                           {{"hour12", hour12}, {"hour", hour}, {"minute", minute}, {"half", half}});
}

} // namespace

Text UtilityFunctions::formatTime(const Text& hourText, const Text& minute) {
    double hour = leadingInteger(hourText);
    // Hours from 1 to 11 keep their text, so "09" keeps its zero. An hour that is NaN fails both
    // comparisons and keeps its text too.
    bool isConverted = hour == 0 || hour >= NOON;
    return clockTime(isConverted ? hourOnClock(hour) : hourText, std::isnan(hour) ? hourText : textOf(hour),
                     minute, timeOfDay(hour));
}

Text UtilityFunctions::formatTimeInts(int hour, int minute) {
    return clockTime(hourOnClock(hour), textOf(hour), TextUtility::addLeadingZero(minute, 2), {});
}

Text UtilityFunctions::formatTimeIntsWithTimeOfDay(int hour, int minute) {
    return clockTime(hourOnClock(hour), textOf(hour), TextUtility::addLeadingZero(minute, 2),
                     timeOfDay(hour));
}

Text UtilityFunctions::formatStamp(const TextID& form, const Text& stamp, const Text& month) {
    auto parts = split(stamp, "- :");
    // A word such as "never" is a single piece and is returned here.
    if (parts.size() < 3) return stamp;
    // A date without a time has three pieces. The added empty ones let `part` read places 3 to 5.
    parts.resize(6);
    auto part = [&](size_t place) { return parts[place].first; };
    return TextIDs::filled(form, {{"year", part(0)},
                                  {"MM", part(1)},
                                  {"dd", part(2)},
                                  {"HH", part(3)},
                                  {"mm", part(4)},
                                  {"ss", part(5)},
                                  {"day", textOf(numberOf(part(2)))},
                                  {"month", month},
                                  {"time", formatTime(part(3), part(4))}});
}
