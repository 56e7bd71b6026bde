#include "platform/loop.h"

#include "platform/timer.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <deque>
#include <mutex>

namespace {

std::mutex mutex;
std::condition_variable arrived;
// The functions that wait to run on the main thread. The queue is never deleted, because other threads may
// still add functions after `main` has ended. Those functions never run.
auto& deliveries = *new std::deque<std::function<void()>>;
std::atomic<int> awaited = 0;
Loop::Host host;
bool quitting = false;
int code = 0;

} // namespace

bool Loop::deliverNext() {
    std::function<void()> delivery;
    {
        std::lock_guard lock(mutex);
        if (deliveries.empty()) return false;
        delivery = std::move(deliveries.front());
        deliveries.pop_front();
    }
    try {
        delivery();
    } catch (const std::exception& error) {
        logError(std::string("A delivery ended early: ") + error.what());
    }
    return true;
}

void Loop::deliver(std::function<void()> delivery) {
    std::unique_lock lock(mutex);
    deliveries.push_back(std::move(delivery));
    // Call `wake` while the mutex is locked, so that `setHost` can't replace the functions in `host` during
    // the call.
    if (host.wake) return host.wake();
    lock.unlock();
    arrived.notify_one();
}

void Loop::workStarted() { ++awaited; }
void Loop::workEnded() { --awaited; }
bool Loop::isWorkAwaited() { return awaited > 0; }

bool Loop::runNext() {
    bool delivered = deliverNext();
    return runDueTimer() || delivered;
}

void Loop::sleep(double milliseconds) {
    if (milliseconds <= 0) return;
    std::unique_lock lock(mutex);
    if (!deliveries.empty()) return;
    if (host.sleep) {
        lock.unlock();
        return host.sleep(milliseconds);
    }
    // Sleep for a day at most, because the standard library can't wait for an infinite time. After a day,
    // the caller's loop sleeps again.
    arrived.wait_for(lock, std::chrono::duration<double, std::milli>(std::min(milliseconds, 864e5)));
}

void Loop::run() {
    // When delivered functions (see `deliver`) and timers have run for this many milliseconds, the loop takes
    // input and paints before it runs more of them.
    constexpr double LONGEST_WAIT = 10;
    while (!quitting) {
        // Before painting, run the functions that were delivered to this thread, and the timers that are due.
        // Otherwise a new screen would first appear without its pictures, even if they are already loaded.
        bool busy = runNext();
        for (double end = Clock::now() + LONGEST_WAIT; busy && !quitting && Clock::now() < end;)
            busy = runNext();
        if (host.everyRound) host.everyRound();
        if (busy || quitting) continue;
        double wait = nextTimerDue() - Clock::now();
        if (host.nextFrameIn) wait = std::min(wait, host.nextFrameIn());
        sleep(wait);
    }
    quitting = false;
}

void Loop::quit(int exitCode) {
    quitting = true;
    code = exitCode;
}

int Loop::exitCode() { return code; }

void Loop::setHost(Host newHost) {
    std::lock_guard lock(mutex);
    host = std::move(newHost);
}

void runGuarded(const Callback& call, Object* arrived) {
    try {
        call(arrived);
    } catch (const std::exception& error) {
        logError(std::string("A handler ended early: ") + error.what());
    }
}

void callbacks::raiseWrongParameter(const std::type_info& wanted) {
    throw Error("TypeError", std::string("What arrived is no ") + wanted.name() + ".");
}
