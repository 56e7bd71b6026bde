#include "script/allowance.h"

#include "core/report.h"
#include "platform/guarded_lua.h"

#include <chrono>
#include <set>

namespace {

using Watch = std::chrono::steady_clock;

constexpr int STEPS_BETWEEN_LOOKS_AT_THE_TIME = 1000;

struct Used {
    Watch::time_point began;
    // Processor time at the start, in seconds. It is slow to read, so `isInTime` looks at the clock first.
    double since = 0;
    int64_t steps = 0, stepsAtLastLook = 0;
    int acts = 0;
    std::set<Text> windows;
    bool isSpent = false, isTold = false;
} used;
int depth = 0;

bool holds(bool isWithin, const char* otherwise) {
    if (!isWithin && !std::exchange(used.isSpent, true))
        Global::ReportError(Error(std::string("The story's scripts were stopped: ") + otherwise),
                            "LuaScriptUtility", "executeScript()");
    return !used.isSpent;
}

} // namespace

Allowance::Run::Run() {
    if (depth == 0) {
        used.began = Watch::now();
        used.since = processorSeconds();
    }
    holds(++depth <= MOST_DEPTH, "too many of them run inside each other.");
}

Allowance::Run::~Run() {
    if (--depth == 0) used = {};
}

bool Allowance::steps(int count) {
    if (depth == 0) return true;
    used.steps += count;
    if (used.steps - used.stepsAtLastLook >= STEPS_BETWEEN_LOOKS_AT_THE_TIME) isInTime();
    return holds(used.steps <= MOST_STEPS, "they take too many steps.");
}

bool Allowance::act() {
    return depth == 0 || (holds(++used.acts <= MOST_ACTS, "they ask too much of the game.") && isInTime());
}

bool Allowance::isInTime() {
    used.stepsAtLastLook = used.steps;
    const bool mayBeOver = std::chrono::duration<double>(Watch::now() - used.began).count() > mostSeconds;
    return depth == 0 ||
           holds(!mayBeOver || processorSeconds() - used.since <= mostSeconds, "they take too long.");
}

bool Allowance::window(const Text& name) {
    return depth == 0 || (used.windows.size() < MOST_WINDOWS && used.windows.insert(name).second);
}

bool Allowance::isSpent() { return used.isSpent; }

const char* Allowance::whyNoFurther(int count) {
    if (steps(count) && isInTime()) return nullptr;
    used.isTold = true;
    return "the script was stopped, because it does too much at once";
}

bool Allowance::isTold() { return used.isTold; }
