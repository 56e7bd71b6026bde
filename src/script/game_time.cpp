/*
 * Keeps the story's clock as six numbers in memory and copies them to and from the story's flags.
 * A setter changes the numbers first, then `updateFlag` saves them and runs scripts, and at the
 * end the clock on the screen is redrawn. `incrementTime` counts in single steps through
 * `advance`, which moves on to larger units through `carryInto`. `restore` goes the other way,
 * from the flags to the numbers. The remaining functions turn the clock, or the times of an event,
 * into text for the player.
 */
#include "script/game_time.h"

#include "case/model/case_events.h"
#include "case/model/current_case.h"
#include "case/state/event_instances.h"
#include "case/state/in_game_script.h"
#include "case/state/script_flag.h"
#include "core/report.h"
#include "core/text_utility.h"
#include "core/utility_functions.h"
#include "script/allowance.h"
#include "script/commands.h"
#include "script/flags.h"
#include "script/switches.h"
#include "script/texts.h"
#include "script/upper_layers.h"
#include "text/filled_text.h"
#include "text/texts.h"
#include "text/time_of_day.h"

namespace T = TextIDs;
const TextID GameTime::MONTHS_OF_THE_YEAR[] = {T::January,   T::February, T::March,    T::April,
                                               T::May,       T::June,     T::July,     T::August,
                                               T::September, T::October,  T::November, T::December};
const TextID GameTime::DAYS_OF_THE_WEEK[] = {T::Sunday,   T::Monday, T::Tuesday, T::Wednesday,
                                             T::Thursday, T::Friday, T::Saturday};
const TextID GameTime::HOURS_OF_THE_DAY[] = {
    T::AM12, T::AM1, T::AM2, T::AM3, T::AM4, T::AM5, T::AM6, T::AM7, T::AM8, T::AM9, T::AM10, T::AM11,
    T::PM12, T::PM1, T::PM2, T::PM3, T::PM4, T::PM5, T::PM6, T::PM7, T::PM8, T::PM9, T::PM10, T::PM11};

namespace {

using enum GameTime::Unit;
using Unit = GameTime::Unit;

constexpr const char* CLASS = "Data.GameTime";
constexpr TextID LAST_DAYS_OF_THE_WEEK[] = {T::LastSunday,   T::LastMonday, T::LastTuesday, T::LastWednesday,
                                            T::LastThursday, T::LastFriday, T::LastSaturday};
constexpr TextID NEXT_DAYS_OF_THE_WEEK[] = {T::NextSunday,   T::NextMonday, T::NextTuesday, T::NextWednesday,
                                            T::NextThursday, T::NextFriday, T::NextSaturday};

// The story saves each unit of its clock, such as the hour, in a flag. These fields of `Case` have the ids of
// the flags, in the order of GameTime::Unit.
constexpr Text Case::*flags[] = {&Case::dayFlagID,   &Case::monthFlagID,   &Case::yearFlagID,
                                 &Case::hoursFlagID, &Case::minutesFlagID, &Case::dayOfTheWeekFlagID};
// Shared by all `GameTime` objects, which have no fields of their own.
OfPlay<GameTime::Date> values;

// Units count from 1 and the array from 0, hence `- DAY`. The result is a reference, so `advance`
// can change the clock through it.
int& valueOf(Unit unit) { return values[unit - DAY]; }
bool isUsed(Unit unit) { return GameTime::flagOf(unit).isSet(); }
Ref<ScriptFlagInstance> recordOf(Unit unit) {
    return ScriptFlagInstance::getFlagInstanceByID(GameTime::flagOf(unit));
}

// Converts the clock's number of a weekday, where 1 is Sunday, into an index, where 0 is Sunday. Scripts can
// set the clock to any number: 0 counts as a Saturday, and 8 as a Sunday again.
int placeInWeek(int weekday) { return (weekday % 7 + 13) % 7; }

// --- time goes on ---

void updateFlag(Unit unit) {
    guarded(CLASS, "updateFlag", [&] {
        auto flag = recordOf(unit);
        // Without a record, nothing is saved, and the hook CASE_DATETIMECHANGE doesn't run either.
        if (!flag) return;
        Allowance::countAction();
        writeFlag(*flag, valueOf(unit));
        InGameScript::triggerCaseScript(CASE_DATETIMECHANGE);
    });
}

// Returns whether the month is over. `advance` has just added a day, so the date can be the 31st of April. If
// a script has set a day that the month doesn't have, such as the 40th, the next month begins late or never.
bool isPastEndOfMonth() {
    int day = valueOf(DAY), month = valueOf(MONTH);
    bool isShort = month == 4 || month == 6 || month == 9 || month == 11;
    // February is over at day 30 if the year can be divided by 4, otherwise at day 29. So 1924 has
    // a 29th of February, and in 1923 that day becomes the 1st of March.
    return day == 32 || (isShort && day == 31) || (month == 2 && day == (valueOf(YEAR) % 4 == 0 ? 30 : 29));
}

void saveAfterSteps(Unit unit) {
    updateFlag(unit);
    // `advance` moves the weekday along with the day, but only in memory, so it has to be saved
    // here too.
    if (unit == DAY) updateFlag(DAYOFWEEK);
}

void advance(Unit unit);

void carryInto(Unit unit) {
    // A unit that the story doesn't use ends the carry. Without a day, the hour still goes from 23
    // to 0, but no date changes.
    if (!isUsed(unit)) return;
    advance(unit);
    saveAfterSteps(unit);
}

// Adds one step in memory. The caller saves the unit itself, while `carryInto` saves the larger
// ones, the largest first. One minute after 23:59 on the 31st of December, the year is saved
// first, then month, day, weekday and hour, and last the minute.
void advance(Unit unit) {
    int& value = valueOf(unit);
    // A Saturday, 7, has place 6 and becomes (6 + 1) % 7 + 1 = 1, a Sunday. The other units are
    // added as unsigned numbers, because overflow of an `int` would be undefined.
    value = unit == DAYOFWEEK ? (placeInWeek(value) + 1) % 7 + 1 : int(unsigned(value) + 1);
    if (unit == DAY) advance(DAYOFWEEK);

    if (unit == MINUTE && value == 60) {
        carryInto(HOUR);
        value = 0;
    } else if (unit == HOUR && value == 24) {
        carryInto(DAY);
        value = 0;
    } else if (unit == DAY && isPastEndOfMonth()) {
        carryInto(MONTH);
        value = 1;
    } else if (unit == MONTH && value == 13) {
        // Set before the carry, so that scripts that run for the new year already read January.
        value = 1;
        carryInto(YEAR);
    }
}

// --- as the player reads it ---

Text dateOf(DateTime time) {
    const std::chrono::year_month_day date(floor<std::chrono::days>(time));
    return T::filled(T::DateInWords, {{"month", GameTime::monthName(unsigned(date.month()))},
                                      {"day", textOf(unsigned(date.day()))},
                                      {"year", textOf(int(date.year()))}});
}

Text timeOf(DateTime time) {
    const std::chrono::hh_mm_ss clock(time - floor<std::chrono::days>(time));
    return UtilityFunctions::formatTimeIntsWithTimeOfDay(int(clock.hours().count()),
                                                         int(clock.minutes().count()));
}

Text dayWordOf(DateTime day) {
    using namespace UtilityFunctions;
    // Words such as "Yesterday" are relative to the story's clock, not to the real date.
    const DateTime now = GameTime::getCurrentAsDate();
    // `c_encoding` gives 0 for Sunday, which matches the order of both lists of weekdays.
    const unsigned weekday = std::chrono::weekday(floor<std::chrono::days>(day)).c_encoding();
    // The nearest days are tested first, so that their words win over those for last and next
    // week.
    if (isDateYesterdayFromCurrentDate(day, now)) return T::getText(T::Yesterday);
    if (areDatesSameYearMonthDay(day, now)) return T::getText(T::Today);
    if (isDateTomorrowFromCurrentDate(day, now)) return T::getText(T::Tomorrow);
    if (isDateLastWeekFromCurrentDate(day, now)) return T::getText(LAST_DAYS_OF_THE_WEEK[weekday]);
    if (isDateNextWeekFromCurrentDate(day, now)) return T::getText(NEXT_DAYS_OF_THE_WEEK[weekday]);
    return dateOf(day);
}

Text withColon(const Text& day) { return T::filled(T::EventDay, {{"day", day}}); }

std::pair<Text, Text> twoPartsOf(DateTime start, DateTime end) {
    if (!UtilityFunctions::areDatesSameYearMonthDay(start, end))
        return {withColon(dateOf(start)) + timeOf(start) + " - ", withColon(dateOf(end)) + timeOf(end)};
    // An event that starts and ends at 3:07 PM shows this time once, not as a range.
    bool isOneMoment = UtilityFunctions::areDateTimesIdentical(start, end);
    return {withColon(dayWordOf(start)), isOneMoment ? timeOf(start) : timeOf(start) + " - " + timeOf(end)};
}

} // namespace

Text GameTime::monthName(double month) {
    // The range is checked before the conversion to an index. 12 gives index 11, December, and a
    // fraction is cut off, so 1.9 is still January.
    return month >= 1 && month <= 12 ? T::getText(MONTHS_OF_THE_YEAR[int(month) - 1]) : "";
}

// Needs a case in play, since it reads the id from that case.
Text GameTime::flagOf(Unit unit) { return (*Global::caseInPlay->CaseClass).*flags[unit - DAY]; }

int GameTime::getCurrentDate(Unit unit) { return valueOf(unit); }

DateTime GameTime::getCurrentAsDate() {
    return dateTimeOf(valueOf(YEAR), valueOf(MONTH), valueOf(DAY), valueOf(HOUR), valueOf(MINUTE));
}

Text GameTime::getFullDate() const {
    // With this setting, the weekday and month are words from `Switches::lasting` instead of names
    // worked out from the clock.
    const bool hasOwnNames = Global::caseInPlay->CaseClass->strictDateTimeSetting == "0";
    const auto& names = Switches::lasting;
    const Text weekday = T::getText(DAYS_OF_THE_WEEK[placeInWeek(valueOf(DAYOFWEEK))]);
    // Hour 0 becomes 12, 12 stays 12, and 15 becomes 3.
    const int hour = valueOf(HOUR), hour12 = hour > 12 ? hour - 12 : hour == 0 ? 12 : hour;
    auto ifUsed = [](Unit unit, const Text& words) { return isUsed(unit) ? words : Text(); };
    return T::filled(T::FullDate,
                     {{"weekday", ifUsed(DAYOFWEEK, hasOwnNames ? names.dayOverride : weekday)},
                      {"month", ifUsed(MONTH, hasOwnNames ? names.monthOverride : monthName(valueOf(MONTH)))},
                      {"day", ifUsed(DAY, textOf(valueOf(DAY)))},
                      {"year", ifUsed(YEAR, textOf(valueOf(YEAR)))},
                      {"hour12", ifUsed(HOUR, textOf(hour12))},
                      {"hour", ifUsed(HOUR, textOf(hour))},
                      {"minute", ifUsed(MINUTE, TextUtility::addLeadingZero(valueOf(MINUTE), 2))},
                      {"half", ifUsed(HOUR, T::getText(hour >= 12 ? T::PM : T::AM))}});
}

void GameTime::setCurrentDate(Unit unit, int value) {
    valueOf(unit) = value;
    updateFlag(unit);
    // Comes after the scripts, so the screen also shows what they changed.
    UpperLayers::refreshTime();
}

void GameTime::incrementTime(Unit unit, double amount) {
    if (isUsed(unit)) {
        // An amount of 2.5 takes three steps. With 0 or less there is no step, but the unit is
        // still saved and its scripts run. If `countSteps` refuses, the steps taken so far remain.
        for (double taken = 0; taken < amount && Allowance::countSteps(1); ++taken) advance(unit);
        saveAfterSteps(unit);
    }
    UpperLayers::refreshTime();
}

void GameTime::setFullDateWithoutUpdates(const Date& date) { values = date; }

void GameTime::setFullDate(const Date& date) {
    setFullDateWithoutUpdates(date);
    // All six values are already set, so the first flag's script sees the whole new date. If a
    // script changes a later unit, that newer value is saved.
    for (Unit unit : UNITS) updateFlag(unit);
    UpperLayers::refreshTime();
}

// A unit whose flag has no record keeps its present value.
void GameTime::restore() {
    for (Unit unit : UNITS)
        if (auto flag = recordOf(unit)) valueOf(unit) = flag->currentvalue;
}

// Runs the scripts that react to a new time. `setCurrentDate` sets a unit of the clock, such as the hour, and
// runs these scripts. So this function sets each unit to its saved value again.
void GameTime::runScripts() {
    // Don't read all values in advance: `setCurrentDate` runs scripts, which may change the later values.
    for (Unit unit : UNITS)
        if (auto flag = recordOf(unit)) setCurrentDate(unit, flag->currentvalue);
}

void GameTime::setOverrideGameTime(const Date& date) {
    std::vector<Text> units;
    // Stored as texts in the order of `UNITS`, ready to be the arguments of the script command
    // `setFullDate`.
    for (const int value : date) units.push_back(textOf(value));
    Switches::lasting.pendingDate = units;
}

bool GameTime::isOverrideGameTimeSet() const {
    // An empty list means that no date is waiting.
    return !std::vector<Text>(Switches::lasting.pendingDate).empty();
}
void GameTime::clearOverrideGameTime() { Switches::lasting.pendingDate = {}; }

void GameTime::setGameTimeFromOverride() {
    const std::vector<Text> date = Switches::lasting.pendingDate;
    if (!date.empty()) LuaScriptUtility::runCommand("setFullDate", ScriptValues(date.begin(), date.end()));
}

Text GameTime::getDateStringForEvent(const Text& eventID, int mode, int part) {
    auto event = EventInstances::getEventInstanceById(eventID);
    // `part` is checked in mode 1 too, although only mode 2 uses it.
    if (mode < 1 || mode > 2 || part < 1 || part > 2 || !event || !CaseEvents::getEventById(eventID))
        return "";
    const auto start = event->getKnownStartTimeAsDate(), end = event->getKnownEndTimeAsDate();
    // Both times must be known: a start without an end gives an empty text.
    if (!start || !end) return "";
    auto [first, second] = twoPartsOf(*start, *end);
    return mode == 1 ? first + second : part == 1 ? first : second;
}
