// Limits for a story's scripts, so that none of them can freeze the game: how many steps, seconds, commands
// and windows they may use. If scripts start each other, these limits apply to all of them together, so an
// endless chain of scripts is stopped, too. docs/commands.md tells authors about these limits.
#pragma once

#include "platform/text.h"

#include <cstddef>

namespace Allowance {

constexpr int MOST_STEPS = 10'000'000, MOST_ACTIONS = 20'000, MOST_DEPTH = 200, MOST_WINDOWS = 20;
inline double mostSeconds = 5; // tests set a lower limit

// The most memory for the Lua state of a play, and the longest text that a command accepts, both in bytes.
// The server refuses longer texts, too.
constexpr size_t MOST_MEMORY = 64 << 20, LONGEST_TEXT = 64 << 10;

// Limits for the functions of Lua's own library, whose work isn't counted in steps. A script that exceeds one
// of these limits gets an error.
constexpr int MOST_UNPACKED = 8000;      // longer lists could crash the game
constexpr size_t LONGEST_PATTERN = 1000; // longer patterns could crash the game
// The most attempts that one search for a pattern may take. Before the search, the game estimates how many
// attempts it takes in the worst case, and refuses the search if there are more.
constexpr double MOST_TRIALS = 1e9;

// The output of a script's `print` calls is cut to this many bytes before the author sees it.
constexpr size_t MOST_PRINTED = 2000;

// While a Run exists, the game counts the steps, commands and seconds that scripts use, and stops the scripts
// when they reach a limit, such as MOST_STEPS. Create a Run before you start a script or the queue of waiting
// scripts. If a script starts another one, a second Run is created while the first still exists. The limits
// then apply to both scripts together.
struct Run {
    Run();
    ~Run();
    Run(const Run&) = delete;
};

// Return whether the scripts may go on. Always true while no Run exists. Only the first refusal is reported
// as an error.
//
// - `countSteps` counts small pieces of work, such as the instructions of Lua. The limit is MOST_STEPS.
// - `countAction` counts larger ones, such as each command that a script calls. The limit is MOST_ACTIONS.
// - `isInTime` looks at the time that the scripts have used. The limit is `mostSeconds`.
bool countSteps(int count);
bool countAction();
bool isInTime();

// Returns whether a script may now open the window `name`, for example a picture or a tutorial box, and
// counts it. A script may open at most MOST_WINDOWS such windows, and each of them only once. If the script
// starts other scripts, their windows are counted together with its own.
bool countWindow(const Text& name);

bool isUsedUp();

// Counts `steps` more steps of a script, such as instructions of Lua. Returns null if the script may go on.
// Otherwise returns an error message, which tells the author why the script was stopped.
const char* reasonToStop(int steps = 0);
// Returns whether the scripts have exceeded a limit, and `reasonToStop` has already returned the error
// message about it. The scripts that are still waiting to run are then skipped, so that the author doesn't
// get the same message for each of them.
bool isAuthorTold();

} // namespace Allowance
