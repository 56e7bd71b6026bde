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

// Limits for the functions of Lua's own library, whose work isn't counted in steps. Beyond MOST_UNPACKED and
// LONGEST_PATTERN, the library can crash the game. MOST_TRIALS limits the attempts that Lua needs in the
// worst case to match a pattern.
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

// Return whether the scripts may go on. Only the first refusal is reported as an error. `countSteps` and
// `countAction` also count what the scripts use. Outside of a Run nothing is counted, and all three return
// true.
bool countSteps(int count); // steps of Lua or of the story's clock, or names to look up
bool countAction();         // a script or command that starts, a rolled die, or a saved unit of the clock
bool isInTime();

// Returns whether a script may open the window `name` now, and counts the window. The scripts that share an
// allowance may open MOST_WINDOWS different windows, and none of them twice.
bool countWindow(const Text& name);

bool isUsedUp();

// Counts `steps`, and returns null if the script may go on. Otherwise returns the reason why it was stopped,
// which its author reads. `isAuthorTold` is true from then on, and the scripts that still wait are left out
// without another message.
const char* reasonToStop(int steps = 0);
bool isAuthorTold();

} // namespace Allowance
