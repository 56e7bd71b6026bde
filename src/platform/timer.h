// The clock, and what it sets going. Times are milliseconds. A test owns the clock: it stands still until the
// test moves it on, and timers, tweens and sounds follow it.
#pragma once

#include "platform/callback.h"

namespace Clock {

double now();
// From now on time passes only through `moveTo`.
void stopForTests();
bool isStopped();
void moveTo(double time);

} // namespace Clock

// Calls `tick` every `interval` milliseconds, `times` times (0: until it is stopped), and `ended` after the
// last. A running timer lives without anybody holding it; it ends when its tick has fallen silent.
class Timer : public Object {
public:
    void build(double interval, int times, Callback tick, Callback ended = {});

    void start();
    void stop();
    // Stops, and counts the ticks from 0 again.
    void reset();
    bool isRunning() const { return due >= 0; }

    // For tests: as at the end of the program.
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

// One call after some time; the timer can be stopped before.
Ref<Timer> after(double milliseconds, const Callback& call);
Ref<Timer> every(double milliseconds, const Callback& call);

// For the loop: when the next timer is due (infinity without one), and running the first that is due by now.
double nextTimerDue();
bool runDueTimer();
