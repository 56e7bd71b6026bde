/*
 * Runs story scripts against the game's clock and score, and checks the values, the saves and the
 * scripts that they set off. A unit of the clock is kept both in Global::currentGameTime and in a
 * flag: restoreScriptData fills the clock from the flags, and later changes of the clock are
 * written to them. The fixture builds its story in global state, so begin() must come before
 * restoreScriptData.
 */
#include "case/model/case_events.h"
#include "case/state/event_instances.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "script/game_time.h"
#include "script/switches.h"
#include "tests/script/scripts.h"
#include "tests/support/bare_play.h"

namespace {

// A play whose story keeps the units of its clock in the flags 1 to 6, in the order of GameTime::UNITS, and
// the score in flag 7. Flag 8 has nothing to do with either. The script of each flag adds the flag's number
// to the Lua variable `log`, and the story's hook for a change of time adds a dot.
class Clock : public testing::Test {
protected:
    Clock() {
        begin();
        play.server.answerWith(saving, {{"result", "1"}, {"userScriptFlagInstances", "[]"}});
        // Has to exist before a flag's script runs, because Lua can't join text to nil.
        run("log = ''");
        LuaScriptUtility::restoreScriptData();
    }
    ~Clock() override { play.pass(0); }

    void begin() {
        Global::caseInPlay = make<CurrentCase>();
        Global::caseInPlay->CaseClass = play.story;
        Global::sleuthToPlayAs = play.sleuth;
        auto& story = *play.story;
        int id = 0;
        for (Text* flag : {&story.dayFlagID, &story.monthFlagID, &story.yearFlagID, &story.hoursFlagID,
                           &story.minutesFlagID, &story.dayOfTheWeekFlagID, &story.scoreFlagID})
            *flag = textOf(++id);
        id = 0;
        // The clock starts on December 31 1925 at 23:59, on day 5 of the week, with a score of 95.
        // One minute more thus carries through all units. The last 5 is for flag 8.
        for (int value : {31, 12, 1925, 23, 59, 5, 95, 5}) addFlag(textOf(++id), value);
        play.sleuth->caseId = "9";
        play.sleuth->hookStates[CASE_DATETIMECHANGE] = "1";
        dateScript = addScript(TextEntity::STORY, "9", CASE_DATETIMECHANGE, ".");
    }

    static Ref<InGameScript> addScript(int kind, const Text& id, int hook, const Text& mark) {
        auto script = make<InGameScript>();
        script->entityType = kind;
        script->sourceID = id;
        script->scriptType = hook;
        script->scriptID = "1";
        script->script = "log = log .. '" + mark + "'";
        InGameScript::addInGameScriptToCollection(script);
        return script;
    }
    static void addFlag(const Text& id, int value) {
        auto flag = make<ScriptFlag>();
        flag->scriptFlagID = flag->internalName = id;
        flag->maxValue = 100;
        ScriptFlag::addToScriptFlagCollection(flag);
        auto record = make<ScriptFlagInstance>();
        record->scriptflagid = id;
        record->currentvalue = value;
        record->currentState = addScript(TextEntity::FLAG, id, 0, id)->scriptID;
        ScriptFlagInstance::addScriptFlagInstanceToCollection(record);
    }

    static void queue(const Text& script) { LuaScriptUtility::runFromStringScript(script, 0, "0"); }
    // Empties the variable as well, so a second call gives only what was added since the first.
    static std::string log() { return run("local all = log log = '' return all"); }
    static std::string date() { return Global::currentGameTime->getFullDate().str(); }

    BarePlay play;
    const std::string saving = ScriptFlagInstance::kind.systemCall;
    Ref<InGameScript> dateScript;
};

// Each case sets day, month, year, hour, minute and day of the week, where 1 is Sunday and both 0
// and 7 are Saturday. In the first, minute 59 becomes 0 and carries up to the year, and day 7 of
// the week becomes 1. In the third, 11 and 25 hours make 36: the hour is 12 and one day is
// carried. A new day moves the day of the week, but adding months or years doesn't.
TEST_F(Clock, AFullUnitAdvancesTheNextLargerOne) {
    // Some cases fix the edges: a day already past the month's end goes from 40 to 41, 2.5 months
    // count as three steps, -3 years as none, and month 13 has an empty name. The setter drops the
    // fraction and carries nothing, so hour 25.9 is shown as 13 PM. Setting the hour's flag
    // directly doesn't move the clock.
    const struct {
        const char *from, *change, *date;
    } cases[] = {
        {"31, 12, 1925, 23, 59, 7", "incrementMinute(1)", "Sunday January 1 1926 12:00 AM"},
        {"30, 4, 1926, 11, 58, 1", "incrementDay(1)", "Monday May 1 1926 11:58 AM"},
        {"30, 5, 1926, 11, 58, 1", "incrementHour(25)", "Monday May 31 1926 12:58 PM"},
        {"31, 12, 1926, 11, 58, 1", "incrementDay(365)", "Monday December 31 1927 11:58 AM"},
        {"28, 2, 1926, 15, 7, 1", "incrementDay(1)", "Monday March 1 1926 3:07 PM"},
        {"29, 2, 1928, 15, 7, 1", "incrementDay(1)", "Monday March 1 1928 3:07 PM"},
        {"28, 2, 1900, 15, 7, 1", "incrementDay(1)", "Monday February 29 1900 3:07 PM"},
        {"40, 2, 1926, 15, 7, 1", "incrementDay(1)", "Monday February 41 1926 3:07 PM"},
        {"1, 11, 1926, 15, 7, 1", "incrementMonth(2.5)", "Sunday February 1 1927 3:07 PM"},
        {"1, 11, 1926, 15, 7, 1", "incrementYear(-3)", "Sunday November 1 1926 3:07 PM"},
        {"1, 13, 1926, 15, 7, 0", "incrementYear(2)", "Saturday  1 1928 3:07 PM"},
        {"1, 1, 1926, 15, 7, 0", "incrementDayOfTheWeek(2)", "Monday January 1 1926 3:07 PM"},
        {"1, 1, 1926, 15, 7, 1", "setCurrentHour(25.9)", "Sunday January 1 1926 13:07 PM"},
        {"1, 1, 1926, 15, 7, 1", "setFlag(4, 2)", "Sunday January 1 1926 3:07 PM"},
    };
    for (const auto& c : cases) {
        queue(Text("Effects.setFullDate(") + c.from + ") Effects." + c.change);
        EXPECT_EQ(date(), c.date) << c.from << " " << c.change;
    }
    // The hour isn't set here: 15 is left from the last case above. The final 5 shows that the
    // setter has also changed the flag.
    walk({{"Effects.setCurrentDay(9) Effects.setCurrentMonth(8) Effects.setCurrentYear(7) "
           "Effects.setCurrentMinute(6) "
           "Effects.setCurrentDayOfTheWeek(5)",
           "Effects.getCurrentDay(), Effects.getCurrentMonth(), Effects.getCurrentYear(), "
           "Effects.getCurrentHour(), "
           "Effects.getCurrentMinute(), Effects.getCurrentDayOfWeek(), Effects.getFlag(6)",
           "9 8 7 15 6 5 5"}});
}

// The first log begins with the year and ends with the minute, because a unit carries into the
// larger one before its own scripts run. An increase by 0 still saves the day and the day of the
// week. In the last case `-` comes first: the flags' scripts wait until the running script has
// ended. They add no dot, since no time has changed.
TEST_F(Clock, EachChangedUnitIsSavedAndRunsItsScripts) {
    const struct {
        const char *script, *log;
        size_t saves;
    } cases[] = {
        {"Effects.incrementMinute(1)", "3.2.1.6.4.5.", 6},
        {"Effects.incrementDay(0)", "1.6.", 2},
        {"Effects.setCurrentHour(3)", "4..4", 2},
        {"Effects.setChapterDateTimeOverride(1, 2, 3, 4, 5, 6)", "", 0},
        {"Effects.addScore(1) Effects.setFlag(8, 1) log = log .. '-'", "-78", 2},
    };
    for (const auto& c : cases) {
        // Sends the saves of the case before, which would otherwise be counted in this one.
        play.pass(0);
        const size_t before = play.server.requests(saving).size();
        queue(c.script);
        play.pass(0);
        EXPECT_EQ(log(), c.log) << c.script;
        EXPECT_EQ(play.server.requests(saving).size() - before, c.saves) << c.script;
    }
}

TEST_F(Clock, AStoryUsesOnlyTheUnitsThatItHasFlagsFor) {
    play.story->dayFlagID = play.story->yearFlagID = play.story->minutesFlagID = nullptr;
    play.story->strictDateTimeSetting = "0";
    queue("Effects.setOverrideDay('Moonday') Effects.setOverrideMonth('Frost') Effects.incrementHour(2) "
          "Effects.incrementDay(1)");
    // Two hours after 23 it is 1. The day has no flag, so it stays 31 in spite of the carry, just
    // as the year stays 1925 below when the month goes from 12 to 1.
    EXPECT_EQ(date(), "Moonday Frost 1AM");
    walk({{"Effects.incrementMonth(1)",
           "Effects.getCurrentDay(), Effects.getCurrentMonth(), Effects.getCurrentYear()", "31 1 1925"}});
    play.expectError("setCurrentYear");
    walk({{"Effects.setCurrentYear(3)", "Effects.getCurrentYear()", "3"}});
}

TEST_F(Clock, TheClockIsRestoredBeforeTheFirstScriptRuns) {
    Global::currentGameTime->setFullDate({1, 1, 1, 0, 0, 1});
    ScriptFlagInstance::getFlagInstanceByID("4")->currentvalue = 17;
    dateScript->script = "log = log .. Effects.getCurrentHour()";
    log();
    LuaScriptUtility::restoreScriptData();
    EXPECT_EQ(log(), "") << "the scripts wait until there is a screen";
    Global::currentGameTime->runScripts();
    // Each flag adds its number and the hook then adds the hour: 1 and 17, 2 and 17, and so on.
    // The hour is right from the first script on, though its own flag is the fourth.
    EXPECT_EQ(log(), "117217317417517617");
}

TEST_F(Clock, ADateForTheNextChapterIsKeptOnlyForTheSamePlay) {
    Global::currentCaseInstance = "7";
    LuaScriptUtility::restoreScriptData();
    queue("Effects.setChapterDateTimeOverride(2, 3, 1930, 4, 5, 6) Effects.hideOrShowMenuCloseButtons(true) "
          "Effects.cancelGetHint()");
    endLife(Life::play);
    EXPECT_FALSE(Switches::action.stopGetHint);
    begin();
    Global::currentCaseInstance = "7";
    // Until restoreScriptData runs, the new clock holds zeros. A script that advances it this
    // early must not lose the date kept for the next chapter.
    walk({{"Effects.incrementDay(1)", "Effects.getCurrentYear(), Effects.getCurrentGameScore()", "0 0"}});
    LuaScriptUtility::restoreScriptData();
    EXPECT_TRUE(Switches::lasting.isTutorial);
    Global::currentGameTime->setGameTimeFromOverride();
    EXPECT_EQ(date(), "Friday March 2 1930 4:05 AM");

    Global::currentCaseInstance = "8";
    LuaScriptUtility::restoreScriptData();
    EXPECT_FALSE(Switches::lasting.isTutorial);
    EXPECT_FALSE(Global::currentGameTime->isOverrideGameTimeSet());
}

TEST_F(Clock, AScriptThatAdvancesTheClockTooFarIsStopped) {
    play.expectError("were stopped");
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "was stopped",
                        run("Effects.incrementYear(1e12) log = 'went on'"));
    EXPECT_EQ(log(), "");
}

TEST_F(Clock, FlagsAndTheScoreHaveLimits) {
    const char *flag = "Effects.getFlag(8)", *score = "Effects.getCurrentGameScore(), Effects.getFlag(7)";
    // Flag 8 starts at 5, and each line goes on from the one before. A decrease stops at 0 but not
    // at the maximum, so -5 turns 100 into 105; an increase stops at the maximum but not at 0. A
    // sum of 2^31 wraps to the smallest number of 32 bits. The score keeps its fraction while its
    // flag gets 2, and adding 0/0, which isn't a number, changes nothing.
    walk({
        {"Effects.decrementFlag(8, 1)", flag, "4"},
        {"Effects.setFlag(8, '2.9')", flag, "2"},
        {"Effects.decrementFlag(8, 3)", flag, "0"},
        {"Effects.setFlag(8, 101)", flag, "100"},
        {"Effects.decrementFlag(8, -5)", flag, "105"},
        {"Effects.incrementFlag(8, 0)", flag, "100"},
        {"Effects.setFlag(8, -1) Effects.incrementFlag(8, -5)", flag, "-5"},
        {"Effects.setFlag(8, 1) Effects.incrementFlag(8, 2^31-1)", flag, "-2147483648"},
        {"Effects.setFlag(99, 1)", "Effects.getFlag(99)", "0"},
        {"", score, "95 95"},
        {"Effects.addScore(10)", score, "100 100"},
        {"Effects.setScore(2.5) Effects.addScore(0/0)", score, "2.5 2"},
        {"Effects.subtractScore(4)", score, "0 0"},
    });
    play.story->scoreFlagID = nullptr;
    LuaScriptUtility::restoreScriptData();
    play.expectError("addScore");
    play.expectError("setScore");
    walk({{"Effects.addScore(4)", score, "0 0"}, {"Effects.setScore(4)", score, "4 0"}});
}

TEST_F(Clock, TheTimeOfAnEventIsDescribedRelativeToToday) {
    Global::currentGameTime->setFullDate({4, 5, 1926, 9, 0, 3});
    CaseEvents::TheCurrentEventsDict.add("1", make<CaseEvents>());
    auto event = make<EventInstances>();
    EventInstances::InstanceEventsDict.add("1", event);
    // Today is Tuesday, May 4. Three days back is "Last Saturday" and seven days ahead "Next
    // Tuesday", but eight days ahead the date is written out. A start and an end in the same
    // minute are shown as one time. Month 13 with day 32 runs on into the next year, where January
    // 32 is February 1.
    const struct {
        const char *start, *end, *first, *second;
    } cases[] = {
        {"19260504150700", "19260504150730", "Today : ", "3:07 PM"},
        {"19260503180000", "19260503190000", "Yesterday : ", "6:00 PM - 7:00 PM"},
        {"19260501180000", "19260501180000", "Last Saturday : ", "6:00 PM"},
        {"19260511180000", "19260511180000", "Next Tuesday : ", "6:00 PM"},
        {"19260512180000", "19260512180000", "May 12, 1926 : ", "6:00 PM"},
        {"19260503190000", "19260504060000", "May 3, 1926 : 7:00 PM - ", "May 4, 1926 : 6:00 AM"},
        // When summer time begins, the player's own clock leaves this hour out.
        {"20260329023000", "20260329030000", "March 29, 2026 : ", "2:30 AM - 3:00 AM"},
        {"19251332000000", "19251332000000", "February 1, 1926 : ", "12:00 AM"},
        {"00000000000000", "19260504060000", "", ""},
    };
    for (const auto& c : cases) {
        event->knownTimeStart = c.start;
        event->knownTimeEnd = c.end;
        EXPECT_EQ(GameTime::getDateStringForEvent("1", 2, 1), c.first);
        EXPECT_EQ(GameTime::getDateStringForEvent("1", 2, 2), c.second);
        EXPECT_EQ(GameTime::getDateStringForEvent("1"), Text(c.first) + c.second);
    }
    EXPECT_EQ(GameTime::getDateStringForEvent("1", 3) + GameTime::getDateStringForEvent("2"), "");
    // Both collections are shared by the whole program, so the event would still be there in later
    // tests.
    CaseEvents::TheCurrentEventsDict.clear();
    EventInstances::InstanceEventsDict.clear();
}

} // namespace
