#include "platform/timer.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <limits>
#include <vector>

namespace {

bool stopped = false;
double standing = 0;

// In the order in which they were started. A few dozen at most, so a walk is quicker than a heap.
std::vector<Ref<Timer>>& running() {
    static std::vector<Ref<Timer>> timers;
    return timers;
}

} // namespace

double Clock::now() {
    if (stopped) return standing;
    using namespace std::chrono;
    static const auto start = steady_clock::now();
    return duration<double, std::milli>(steady_clock::now() - start).count();
}

void Clock::stopForTests() {
    stopped = true; // at 0, so that every run reads the same times
}

bool Clock::isStopped() { return stopped; }

void Clock::moveTo(double time) { standing = std::max(standing, time); }

void Timer::build(double newInterval, int newTimes, Callback newTick, Callback newEnded) {
    // Without a pause between its ticks nothing else would come to pass.
    interval = std::max(newInterval, newTimes == 1 ? 0.0 : 1.0);
    // Such fractions add up exactly, so which timer comes first doesn't depend on how late it is.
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
    if (tick.isSilent()) return stop();
    ++ticks;
    bool last = times > 0 && ticks >= times;
    if (last)
        stop();
    else // after a long pause the missed ticks are not made up for
        due = std::max(due + interval, Clock::now());
    runGuarded(tick, this);
    if (last && !isRunning()) runGuarded(ended, this); // the tick may have started it anew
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
