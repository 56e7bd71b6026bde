// The one thread's loop: input, answers, timers, then the picture. It sleeps until one of them has something.
#pragma once

#include "platform/callback.h"
#include "platform/log.h"

#include <functional>
#include <string>

namespace Loop {

// From any thread: does something on the main thread. Deliveries come in order, one at a time.
void deliver(std::function<void()> delivery);

// Work outside the program that will end in a delivery, such as a transfer. While there is some, a test's
// clock stands still.
void workStarted();
void workEnded();
bool isWorkAwaited();

// Delivers what has come and runs the timers that are due. False when there was nothing to do.
bool turn();
// Only one delivery, and no timer. False when none has come.
bool deliverNext();
// Sleeps until a delivery comes, at most so many milliseconds.
void sleep(double milliseconds);

void run();
void quit(int exitCode);
int exitCode();

// What a window puts in place of the plain loop's parts: its input and picture, and its way to sleep and
// wake.
struct Host {
    std::function<void()> beforeSleep;   // takes input, paints
    std::function<double()> wantsTurnIn; // milliseconds until it has something to do; infinity: never
    std::function<void(double)> sleep;   // until input, a wake or the time is over
    std::function<void()> wake;          // from any thread
};
void setHost(Host host);

} // namespace Loop
