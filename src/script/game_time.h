// The calendar of the story in play. Each unit that the story uses lives in a flag of its own: a change is
// saved there, and runs that flag's script and the story's CASE_DATETIMECHANGE. A value is never checked: one
// that is set out of its range stays so.
#pragma once

#include "core/date_time.h"
#include "core/lifetime.h"
#include "platform/object.h"
#include "text/text_ids.h"

#include <array>

class GameTime : public Object {
public:
    // Months count from 1, hours from 0, and weekdays from 1, Sunday.
    enum Unit { DAY = 1, MONTH, YEAR, HOUR, MINUTE, DAYOFWEEK };
    static constexpr Unit UNITS[] = {DAY, MONTH, YEAR, HOUR, MINUTE, DAYOFWEEK};
    using Date = std::array<int, 6>; // in that order

    // For TextIDs::getText. They begin with January, Sunday and midnight.
    static const TextID MONTHS_OF_THE_YEAR[12], DAYS_OF_THE_WEEK[7], HOURS_OF_THE_DAY[24];

    // Empty for a number that no month has.
    static Text monthName(double month);

    // The flag that the story in play keeps a unit in; unset when it doesn't use the unit.
    static Text flagOf(Unit unit);

    // A unit that the story doesn't use has what a script has set in this play.
    static int getCurrentDate(Unit unit);
    static DateTime getCurrentAsDate();
    // "Monday March 3 1924 3:07 PM", in the form of the language and with the units that the story uses.
    Text getFullDate() const;

    // All three save, and have the navigation bar's clock drawn anew. Time goes on in whole steps, as long as
    // fewer than `amount` were taken, and carries over into the larger units that the story uses.
    void setCurrentDate(Unit unit, int value);
    void incrementTime(Unit unit, double amount);
    void setFullDate(const Date& date);
    // Only stores.
    void setFullDateWithoutUpdates(const Date& date);
    // At the start of play: the values that the flags have, and, once there is a screen on which their
    // scripts can show something, these scripts.
    void restore();
    void runScripts();

    // A date that waits until the next chapter's card closes.
    void setOverrideGameTime(const Date& date);
    bool isOverrideGameTimeSet() const;
    void setGameTimeFromOverride();
    void clearOverrideGameTime();

    // When an event happened, as far as the player knows: "Yesterday : 3:07 PM - 4:00 PM". Mode 1 gives all
    // of it, mode 2 its first or second part. Empty for an event that the play doesn't have, or whose
    // time nobody knows.
    static Text getDateStringForEvent(const Text& eventID, int mode = 1, int part = 1);
};

namespace Global {
// Empty outside of play.
inline OfPlay<Ref<GameTime>> currentGameTime;
} // namespace Global
