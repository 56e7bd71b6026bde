// Lets the program run where a test works without the whole game.
#pragma once

#include "platform/loop.h"
#include "platform/timer.h"

// Until every answer that is awaited has come and been handled.
inline void finishWork() {
    while (Loop::isWorkAwaited())
        if (!Loop::runNext()) Loop::sleep(1000);
}

// Moves the test's own clock on, and does on the way what is due.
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
