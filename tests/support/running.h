// Let the game's main loop run, in tests that don't start the whole game.
#pragma once

#include "platform/loop.h"
#include "platform/timer.h"

// Runs the loop until all answers have arrived and been handled.
inline void finishWork() {
    while (Loop::isWorkAwaited())
        if (!Loop::runNext()) Loop::sleep(1000);
}

// Moves the test's clock forward, and runs everything that is due on the way.
inline void passTime(double milliseconds) {
    double end = Clock::now() + milliseconds;
    for (;;) {
        while (Loop::runNext()) {
        }
        if (nextTimerDue() > end) break;
        Clock::moveTo(nextTimerDue());
    }
    Clock::moveTo(end);
}
