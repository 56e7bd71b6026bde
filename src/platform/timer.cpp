#include "platform/timer.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <limits>
#include <vector>

namespace {

bool stopped = false;
double stoppedTime = 0;

// The running timers, in the order in which they were started. There are rarely more than a few dozen, so it
// is quicker to search them all than to keep them sorted.
std::vector<Ref<Timer>>& running() {
    static std::vector<Ref<Timer>> timers;
    return timers;
}

} // namespace

double Clock::now() {
    if (stopped) return stoppedTime;
    using namespace std::chrono;
    static const auto start = steady_clock::now();
    return duration<double, std::milli>(steady_clock::now() - start).count();
}

void Clock::stopForTests() {
    // Don't set `stoppedTime` to the present time here. It begins at 0, so that every run of a test reads the
    // same times.
    stopped = true;
}

bool Clock::isStopped() { return stopped; }

void Clock::moveTo(double time) { stoppedTime = std::max(stoppedTime, time); }

void Timer::build(double newInterval, int newTimes, Callback newTick, Callback newEnded) {
    // If there are several ticks, make the interval at least a millisecond: without a pause the timer would
    // always be due, and the main loop would never sleep.
    interval = std::max(newInterval, newTimes == 1 ? 0.0 : 1.0);
    // Round the interval down to a multiple of 1/1024, because a double stores such a number exactly. With
    // rounding errors, two timers that are due at the same moment could run in the wrong order.
    interval = std::floor(interval * 1024) / 1024;
    times = newTimes;
    tick = std::move(newTick);
    ended = std::move(newEnded);
}

void Timer::start() {
    if (isRunning()) return;
    due = Clock::now() + interval;
    running().emplace_back(this);
}

void Timer::stop() {
    if (!isRunning()) return;
    due = -1;
    std::erase(running(), Ref<Timer>(this));
}

void Timer::stopAll() {
    while (!running().empty()) Ref<Timer>(running().back())->stop();
}

void Timer::reset() {
    stop();
    ticks = 0;
}

void Timer::fire() {
    Ref<Timer> alive(this);
    if (tick.isExpired()) return stop();
    ++ticks;
    bool last = times > 0 && ticks >= times;
    if (last)
        stop();
    else // after a long pause, one missed tick follows at once, and the others are left out
        due = std::max(due + interval, Clock::now());
    runGuarded(tick, this);
    if (last && !isRunning()) runGuarded(ended, this); // not if the tick has started the timer again
}

Ref<Timer> after(double milliseconds, const Callback& call) {
    auto timer = make<Timer>(milliseconds, 1, call);
    timer->start();
    return timer;
}

Ref<Timer> every(double milliseconds, const Callback& call) {
    auto timer = make<Timer>(milliseconds, 0, call);
    timer->start();
    return timer;
}

double nextTimerDue() {
    double due = std::numeric_limits<double>::infinity();
    for (const auto& timer : running()) due = std::min(due, timer->due);
    return due;
}

bool runDueTimer() {
    double due = nextTimerDue();
    if (due > Clock::now()) return false;
    auto first =
        std::find_if(running().begin(), running().end(), [&](auto& timer) { return timer->due == due; });
    Ref<Timer>(*first)->fire();
    return true;
}
