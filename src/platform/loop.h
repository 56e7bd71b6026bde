// The program's main loop. On the main thread, it runs the functions that were delivered to it and the timers
// that are due, then takes input and paints. When there is nothing to do, it sleeps.
#pragma once

#include "platform/callback.h"
#include "platform/log.h"

#include <functional>
#include <string>

namespace Loop {

// Runs a function on the main thread, later. Any thread may call this. The functions run one at a time, in
// the order in which they were delivered.
void deliver(std::function<void()> delivery);

// Tell the loop about work outside the main thread, such as a transfer. Call `workStarted` when the work
// begins, and `workEnded` on the main thread when the result has arrived there. `isWorkAwaited` returns
// whether any such work is still under way. Tests wait for this work before they move their clock on.
void workStarted();
void workEnded();
bool isWorkAwaited();

// Runs the next function that was passed to `deliver`, and the first timer that is due. Returns false if
// there was neither.
bool runNext();
// Runs the next function that was passed to `deliver`, but no timer. Returns false if there is none.
bool deliverNext();
// Sleeps until there is a function from `deliver` to run, but for at most `milliseconds`. With a window,
// input ends the sleep too.
void sleep(double milliseconds);

void run();
void quit(int exitCode);
int exitCode();

// The functions with which a window takes part in the loop. Any of them may be empty.
struct Host {
    // Takes input and paints. Called in every round of the loop.
    std::function<void()> everyRound;
    // Returns the milliseconds until `everyRound` has something to paint, or infinity if there is nothing.
    std::function<double()> nextFrameIn;
    // Sleeps until there is input or `wake` is called, but for at most the given number of milliseconds.
    std::function<void(double)> sleep;
    std::function<void()> wake; // ends `sleep`; called on any thread
};
void setHost(Host host);

} // namespace Loop
