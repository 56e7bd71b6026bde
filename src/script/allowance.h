// Limits for a story's scripts, so that none of them can freeze the game: how many steps, seconds, commands
// and windows they may use. All scripts that run until the queue is empty share one allowance, so scripts
// that start each other for ever are stopped like an endless loop. docs/commands.md tells authors about these
// limits.
#pragma once

#include "platform/text.h"

#include <cstddef>

namespace Allowance {

constexpr int MOST_STEPS = 10'000'000, MOST_ACTIONS = 20'000, MOST_DEPTH = 200, MOST_WINDOWS = 20;
inline double mostSeconds = 5; // tests set a lower limit

// The most memory for the Lua state of a play, and the longest text that a command accepts, both in bytes.
// The server refuses longer texts, too.
constexpr size_t MOST_MEMORY = 64 << 20, LONGEST_TEXT = 64 << 10;

// Limits for the functions of Lua's own library, whose work isn't counted in steps. Without the first two,
// the library can crash the game. The last one is for patterns: the most attempts that a match may need in
// the worst case.
constexpr int MOST_UNPACKED = 8000;
constexpr size_t LONGEST_PATTERN = 1000;
constexpr double MOST_TRIALS = 1e9;

// The output of a script's `print` calls is cut to this many bytes before the author sees it.
constexpr size_t MOST_PRINTED = 2000;

// Counts what scripts use up, for as long as it exists. Create a Run whenever a script or the script queue
// starts. A Run inside another one shares its allowance.
struct Run {
    Run();
    ~Run();
    Run(const Run&) = delete;
};

// Return whether the scripts may go on; the first time that they may not is reported as an error.
// `countSteps` and `countAction` also count what the scripts use. Outside of a Run nothing is counted, and
// all three return true.
bool countSteps(int count); // steps of Lua or of the story's clock, or names to look up
bool countAction();         // a script or command that starts, a rolled die, or a saved unit of the clock
bool isInTime();

// Returns whether a script may open the window `name`, and counts it. One allowance is enough for
// MOST_WINDOWS windows, each of them once.
bool countWindow(const Text& name);

bool isUsedUp();

// Counts `steps`, and returns null while the script may go on. Otherwise it returns the reason, to be shown
// to the author, and `isAuthorTold` is true from then on: the scripts that still wait then end without a
// message of their own.
const char* reasonToStop(int steps = 0);
bool isAuthorTold();

} // namespace Allowance
