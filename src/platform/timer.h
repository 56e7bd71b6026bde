// The program's clock, and timers. All times are in milliseconds.
//
//     after(3000, {box, &Display::removeFromParent}); // once
//     every(600, {this, &TextField::blink}); // until the timer is stopped, or the field leaves the stage
//
// Timers and tweens follow this clock. Tests stop it, and then decide how much time passes.
#pragma once

#include "platform/callback.h"

namespace Clock {

double now();
// Stops the clock. From now on the time changes only by `moveTo`.
void stopForTests();
bool isStopped();
void moveTo(double time);

} // namespace Clock

// Calls `tick` every `interval` milliseconds. After `times` calls, the timer stops and calls `ended`. If
// `times` is 0, the timer runs until it is stopped.
//
// A running timer needs no Ref to stay alive. It stops by itself when `tick` can't run any more, for example
// because its owner has left the stage.
class Timer : public Object {
public:
    void build(double interval, int times, Callback tick, Callback ended = {});

    void start();
    void stop();
    // Stops the timer, and counts its ticks from 0 again.
    void reset();
    bool isRunning() const { return due >= 0; }

    // Stops all timers. For tests.
    static void stopAll();

    int ticks = 0;

private:
    friend double nextTimerDue();
    friend bool runDueTimer();
    void fire();

    double interval = 0;
    int times = 0;
    Callback tick, ended;
    double due = -1;
};

// Start a timer: `after` makes one call, `every` makes calls until the timer is stopped.
Ref<Timer> after(double milliseconds, const Callback& call);
Ref<Timer> every(double milliseconds, const Callback& call);

// For the main loop: returns the time at which the next timer is due, or infinity if none is running.
double nextTimerDue();
// For the main loop: runs the timer that is due first. Returns false if no timer is due yet.
bool runDueTimer();
