/*
 * Adds up what the running scripts use in one shared record, and stops them once a limit is
 * exceeded. The outermost Run starts both clocks, nested ones only raise the depth, and the end of
 * the outermost wipes the record, so the next scripts begin with a full allowance. Steps, actions,
 * depth and time go through `check`, which remembers a refusal. Windows don't: a refused window
 * leaves the scripts running.
 */
#include "script/allowance.h"

#include "core/report.h"
#include "platform/guarded_lua.h"

#include <chrono>
#include <set>

namespace {

using Watch = std::chrono::steady_clock;

constexpr int STEPS_BETWEEN_LOOKS_AT_THE_TIME = 1000;

struct Used {
    Watch::time_point startTime;
    // Processor time when the scripts began, in seconds. Reading the processor time is slow. So `isInTime`
    // reads it only if more than `mostSeconds` have passed on the ordinary clock.
    double processorSecondsAtStart = 0;
    int64_t steps = 0, stepsAtLastLook = 0;
    int actions = 0;
    std::set<Text> windows;
    bool isUsedUp = false, isAuthorTold = false;
} used;
int depth = 0;

bool check(bool isWithin, const char* complaint) {
    if (!isWithin && !std::exchange(used.isUsedUp, true))
        Global::ReportError(Error(std::string("The story's scripts were stopped: ") + complaint),
                            "LuaScriptUtility", "executeScript()");
    return !used.isUsedUp;
}

} // namespace

Allowance::Run::Run() {
    if (depth == 0) {
        used.startTime = Watch::now();
        used.processorSecondsAtStart = processorSeconds();
    }
    check(++depth <= MOST_DEPTH, "too many of them run inside each other.");
}

Allowance::Run::~Run() {
    if (--depth == 0) used = {};
}

bool Allowance::countSteps(int count) {
    if (depth == 0) return true;
    used.steps += count;
    // The time is looked at after at least 1000 steps, for example ten counts of 100. The result
    // can be dropped, because `check` remembers a refusal and the next line returns it.
    if (used.steps - used.stepsAtLastLook >= STEPS_BETWEEN_LOOKS_AT_THE_TIME) isInTime();
    return check(used.steps <= MOST_STEPS, "they take too many steps.");
}

bool Allowance::countAction() {
    return depth == 0 ||
           (check(++used.actions <= MOST_ACTIONS, "they ask too much of the game.") && isInTime());
}

bool Allowance::isInTime() {
    used.stepsAtLastLook = used.steps;
    const bool mayBeOver = std::chrono::duration<double>(Watch::now() - used.startTime).count() > mostSeconds;
    return depth == 0 || check(!mayBeOver || processorSeconds() - used.processorSecondsAtStart <= mostSeconds,
                               "they take too long.");
}

bool Allowance::countWindow(const Text& name) {
    // With 19 names stored, a new one becomes the 20th, and after that each is refused. For a
    // repeated name, `second` is false.
    return depth == 0 || (used.windows.size() < MOST_WINDOWS && used.windows.insert(name).second);
}

bool Allowance::isUsedUp() { return used.isUsedUp; }

const char* Allowance::reasonToStop(int count) {
    if (countSteps(count) && isInTime()) return nullptr;
    used.isAuthorTold = true;
    return "the script was stopped, because it does too much at once";
}

bool Allowance::isAuthorTold() { return used.isAuthorTold; }
