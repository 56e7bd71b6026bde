// What scripts may use up before the player gets the game back. One allowance lasts from the first script
// until the queue is empty again, so that scripts which start each other for ever end as an endless loop
// does.
#pragma once

namespace Allowance {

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

bool isSpent();

} // namespace Allowance
