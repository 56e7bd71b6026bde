// What scripts may use up before the player gets the game back. One allowance lasts from the first script
// until the queue is empty again, so that scripts which start each other for ever end as an endless loop
// does. docs/commands.md tells authors of these limits.
#pragma once

#include "platform/text.h"

#include <cstddef>

namespace Allowance {

constexpr int MOST_STEPS = 10'000'000, MOST_ACTS = 20'000, MOST_DEPTH = 200, MOST_WINDOWS = 20;
inline double mostSeconds = 5; // tests set less

// What one play's Lua holds, and the longest text that a command takes. The server keeps none longer.
constexpr size_t MOST_MEMORY = 64 << 20, LONGEST_TEXT = 64 << 10;

// What Lua's own library is given. It counts no steps, and beyond the first two it overruns the machine's
// stack. The last is what a pattern may have to try at worst.
constexpr int MOST_UNPACKED = 8000;
constexpr size_t LONGEST_PATTERN = 1000;
constexpr double MOST_TRIALS = 1e9;

// What an author is shown of all that one script prints.
constexpr size_t MOST_PRINTED = 2000;

// Lives as long as a script or the queue runs. The outermost one brings a new allowance.
struct Run {
    Run();
    ~Run();
    Run(const Run&) = delete;
};

// Each counts, and tells whether there was enough left; the first time that there wasn't is reported. Outside
// of scripts nothing is counted.
bool steps(int count); // Lua's, the clock's, and names that are looked up
bool act();            // a run, a command, a die, a save of the clock
bool isInTime();

// Whether a script may show one more window. The same one shows only once.
bool window(const Text& name);

bool isSpent();

// What the author of a script is told that has taken so many more steps, or is to begin; null while it may go
// on. Of scripts that start each other, one is enough to tell of.
const char* whyNoFurther(int steps = 0);
bool isTold();

} // namespace Allowance
