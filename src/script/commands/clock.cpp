// Script commands for the story's clock. Outside of a play there is no clock: then the commands return 0 for
// the time, and don't change it.
#include "case/state/in_game_script.h"
#include "case/state/script_flag.h"
#include "script/commands/command.h"
#include "script/flags.h"
#include "script/game_time.h"
#include "script/switches.h"
#include "ui/services/manage_message_box.h"

namespace {

using Unit = GameTime::Unit;

int getUnit(Unit unit, const char* tracedName) {
    TRACE_TITLED(Trace::joined("Running ", tracedName, "() Script"), "");
    return Global::currentGameTime ? GameTime::getCurrentDate(unit) : 0;
}

void incrementUnit(Unit unit, double amount) {
    TRACE_CALL(amount);
    auto clock = Global::currentGameTime;
    if (!clock) return;
    const Text before = Trace::isOn() ? clock->getFullDate() : "";
    clock->incrementTime(unit, amount);
    if (Trace::isOn())
        ManageMessageBox::addMsgBoxToStage(Trace::titleWith(textOf(amount), " Result"),
                                           "Previous Date Time: " + before +
                                               "\nNew Date Time: " + clock->getFullDate());
}

// Sets a unit of the clock, such as the hour. The value is saved in a flag, and each flag can have a script
// that runs when its value is saved. The story can also have a script for changes of the clock.
//
// Both scripts are started twice: first in `setCurrentDate`, and then at the end of this function. Keep the
// second run, because stories on other servers may count on it.
void setUnit(Unit unit, double value) {
    TRACE_CALL(value);
    auto clock = Global::currentGameTime;
    if (!clock) return;
    clock->setCurrentDate(unit, wholeNumber(value));

    auto flag = ScriptFlagInstance::getFlagInstanceByID(GameTime::flagOf(unit));
    if (!flag) throw Error("The story has no flag for this unit of its clock.");
    saveFlag(*flag, GameTime::getCurrentDate(unit));
    InGameScript::triggerCaseScript(CASE_DATETIMECHANGE);
    startFlagScript(*flag);
}

void traceDate(const char* name, const GameTime::Date& date) {
    TRACE_TITLED(Trace::joined("Running ", name, "(day: ", date[0], "month: ", date[1], "year: ", date[2],
                               "time: ", date[3], ":", date[4], "day of the week: ", date[5], ") Script"),
                 "");
}

void setFullDate(int day, int month, int year, int hour, int minute, int weekday) {
    const GameTime::Date date{day, month, year, hour, minute, weekday};
    traceDate("setFullDate", date);
    if (auto clock = Global::currentGameTime) clock->setFullDate(date);
}

void setChapterDateTimeOverride(int day, int month, int year, int hour, int minute, int weekday) {
    const GameTime::Date date{day, month, year, hour, minute, weekday};
    traceDate("chapterDateTimeOverride", date);
    Global::currentGameTime->setOverrideGameTime(date);
}

void setOwnName(SavedLocally<Text>* name, const RequiredText& text) {
    TRACE_CALL(text);
    *name = text;
}

} // namespace

Commands clockCommands() {
    using enum GameTime::Unit;
    return {
        {"getCurrentDay", {getUnit, DAY, "getCurrentDay"}, withoutBrackets},
        {"getCurrentMonth", {getUnit, MONTH, "getCurrentMonth"}, withoutBrackets},
        {"getCurrentYear", {getUnit, YEAR, "getCurrentYear"}, withoutBrackets},
        {"getCurrentHour", {getUnit, HOUR, "currentHour"}, withoutBrackets},
        {"getCurrentMinute", {getUnit, MINUTE, "getCurrentMinute"}, withoutBrackets},
        {"getCurrentDayOfWeek", {getUnit, DAYOFWEEK, "getCurrentDayOfWeek"}, withoutBrackets},
        {"incrementDay", {incrementUnit, DAY}, withoutBrackets},
        {"incrementMonth", {incrementUnit, MONTH}, withoutBrackets},
        {"incrementYear", {incrementUnit, YEAR}, withoutBrackets},
        {"incrementHour", {incrementUnit, HOUR}, withoutBrackets},
        {"incrementMinute", {incrementUnit, MINUTE}, withoutBrackets},
        {"incrementDayOfTheWeek", {incrementUnit, DAYOFWEEK}, withoutBrackets},
        {"setCurrentDay", {setUnit, DAY}, withoutBrackets},
        {"setCurrentMonth", {setUnit, MONTH}, withoutBrackets},
        {"setCurrentYear", {setUnit, YEAR}, withoutBrackets},
        {"setCurrentHour", {setUnit, HOUR}, withoutBrackets},
        {"setCurrentMinute", {setUnit, MINUTE}, withoutBrackets},
        {"setCurrentDayOfTheWeek", {setUnit, DAYOFWEEK}, withoutBrackets},
        {"setFullDate", setFullDate, withoutBrackets},
        {"setChapterDateTimeOverride", setChapterDateTimeOverride,
         withoutBrackets.reportedAs("chapterDateTimeOverride")},
        {"setOverrideDay", {setOwnName, &Switches::lasting.dayOverride}, withoutBrackets},
        {"setOverrideMonth", {setOwnName, &Switches::lasting.monthOverride}, withoutBrackets},
    };
}
