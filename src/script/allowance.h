// Limits for a story's scripts, so that none of them can freeze the game: how many steps, seconds, commands
// and windows they may use. Scripts that start each other share one allowance. So an endless chain of scripts
// is stopped, just like an endless loop in one script. docs/commands.md tells authors about these limits.
#pragma once

#include "platform/text.h"

#include <cstddef>

namespace Allowance {

constexpr int MOST_STEPS = 10'000'000, MOST_ACTIONS = 20'000, MOST_DEPTH = 200, MOST_WINDOWS = 20;
inline double mostSeconds = 5; // tests set a lower limit

// The most memory for the Lua state of a play, and the longest text that a command accepts, both in bytes.
// The server refuses longer texts, too.
constexpr size_t MOST_MEMORY = 64 << 20, LONGEST_TEXT = 64 << 10;

// Limits for the functions of Lua's own library, whose work isn't counted in steps. Lists longer than
// MOST_UNPACKED and patterns longer than LONGEST_PATTERN could crash the game. Before Lua matches a pattern
// with a text, the game estimates how many attempts this takes in the worst case. If they are more than
// MOST_TRIALS, the script gets an error instead.
constexpr int MOST_UNPACKED = 8000;
constexpr size_t LONGEST_PATTERN = 1000;
constexpr double MOST_TRIALS = 1e9;

// The output of a script's `print` calls is cut to this many bytes before the author sees it.
constexpr size_t MOST_PRINTED = 2000;

// While a Run exists, the game counts what scripts use. Create a Run before a script or the script queue
// starts. If a Run exists already, both share one allowance.
struct Run {
    Run();
    ~Run();
    Run(const Run&) = delete;
};

// Return whether the scripts may go on. While no Run exists, nothing is counted, and all three functions
// return true. Only the first refusal is reported as an error.
//
// `countSteps` counts small steps: instructions of Lua, steps of the story's clock, and names such as
// Item.Key, which the game replaces by ids before a script runs. `countAction` counts what scripts ask of the
// game: scripts and commands that start, rolled dice, and each time that the story's clock is saved.
bool countSteps(int count);
bool countAction();
bool isInTime();

// Returns whether a script may open the window `name` now, and counts the window. The scripts that share an
// allowance may open MOST_WINDOWS different windows, and each window only once.
bool countWindow(const Text& name);

bool isUsedUp();

// Counts `steps`, and returns null if the script may go on. Otherwise returns a message that tells the author
// why the script was stopped. From then on, `isAuthorTold` returns true, and the scripts that still wait are
// skipped without another message.
const char* reasonToStop(int steps = 0);
bool isAuthorTold();

} // namespace Allowance
