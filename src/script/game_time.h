// The clock and calendar of the story. Flags are numbers that scripts can read and change. The story has a
// flag for each unit of time that it uses, such as the hour. When a unit changes, its value is saved in this
// flag. Then the flag's script and the story's hook CASE_DATETIMECHANGE run. Values aren't checked: a script
// can set the hour 30.
#pragma once

#include "core/date_time.h"
#include "core/lifetime.h"
#include "platform/object.h"
#include "text/text_ids.h"

#include <array>

class GameTime : public Object {
public:
    // Months count from 1 and hours from 0. Weekday 1 is Sunday.
    enum Unit { DAY = 1, MONTH, YEAR, HOUR, MINUTE, DAYOFWEEK };
    static constexpr Unit UNITS[] = {DAY, MONTH, YEAR, HOUR, MINUTE, DAYOFWEEK};
    using Date = std::array<int, 6>; // the values in the order of UNITS

    // Ids of the interface texts for the months, weekdays and hours. The lists begin with January, Sunday and
    // midnight.
    static const TextID MONTHS_OF_THE_YEAR[12], DAYS_OF_THE_WEEK[7], HOURS_OF_THE_DAY[24];

    // Returns the month's name in the player's language, or an empty text if there is no such month.
    static Text monthName(double month);

    // Returns the id of the flag that stores a unit of the story's time, such as the hour. Flags are numbers
    // that scripts can read and change. Returns an unset text if the story doesn't use the unit.
    static Text flagOf(Unit unit);

    // Returns the current value of a unit, such as the hour. If the story doesn't use this unit, its value
    // isn't saved, and is 0 again when the play is continued.
    static int getCurrentDate(Unit unit);
    static DateTime getCurrentAsDate();
    // Returns the date as the player reads it, such as "Monday March 3 1924 3:07 PM": in the order of the
    // player's language, and only with the units that the story uses.
    Text getFullDate() const;

    // Change the time, save it, and redraw the clock in the navigation bar. `incrementTime` rounds `amount`
    // up to a whole number. When the minutes reach 60, it also advances the hour, and so on, if the story
    // uses these units.
    void setCurrentDate(Unit unit, int value);
    void incrementTime(Unit unit, double amount);
    void setFullDate(const Date& date);
    // Sets the time, but neither saves it nor runs scripts.
    void setFullDateWithoutUpdates(const Date& date);
    // Call both functions when a play opens:
    // - `restore` reads the saved time. Call it before the screen of the play is built.
    // - `runScripts` runs the story's scripts that react to a new time. Call it after the screen is built,
    //   because these scripts may show something there.
    void restore();
    void runScripts();

    // A date that a script has set for a new chapter. The clock changes to it when that chapter's intro is
    // closed.
    void setOverrideGameTime(const Date& date);
    bool isOverrideGameTimeSet() const;
    void setGameTimeFromOverride();
    void clearOverrideGameTime();

    // Returns when an event happened, as far as the player knows. Empty if the event's record has no time, or
    // if the play doesn't have the event. The text has two parts:
    //
    //                        part 1                        part 2
    //     within one day     "Yesterday : "                "3:07 PM - 4:00 PM"
    //     longer             "May 3, 1926 : 7:00 PM - "    "May 4, 1926 : 6:00 AM"
    //
    // Mode 1 returns both parts together. Mode 2 returns only the part with the number `part`.
    static Text getDateStringForEvent(const Text& eventID, int mode = 1, int part = 1);
};

namespace Global {
// Empty outside of a play.
inline OfPlay<Ref<GameTime>> currentGameTime;
} // namespace Global
