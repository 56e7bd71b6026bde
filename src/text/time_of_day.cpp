#include "text/time_of_day.h"

#include "core/text_utility.h"
#include "text/common_texts.h"
#include "text/text_ids.h"

#include <cmath>

namespace {

constexpr int NOON = 12;

Text hourOnClock(double hour) {
    double shown = std::fmod(hour, NOON);
    return textOf(shown == 0 ? NOON : shown);
}

Text timeOfDay(double hour) { return " " + TextIDs::getText(hour >= NOON ? TextIDs::PM : TextIDs::AM); }

} // namespace

Text UtilityFunctions::formatTime(const Text& hourText, const Text& minute) {
    double hour = leadingInteger(hourText);
    bool isConverted = hour == 0 || hour >= NOON;
    return (isConverted ? hourOnClock(hour) : hourText) + ":" + minute + timeOfDay(hour);
}

Text UtilityFunctions::formatTimeInts(int hour, int minute) {
    return hourOnClock(hour) + ":" + TextUtility::addLeadingZero(minute, 2);
}

Text UtilityFunctions::formatTimeIntsWithTimeOfDay(int hour, int minute) {
    return formatTimeInts(hour, minute) + timeOfDay(hour);
}
