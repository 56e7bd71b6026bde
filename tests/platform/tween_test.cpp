/*
 * Checks tweens and timers against a clock that each test stops first and then moves with
 * `passTime`, so no real time is waited for. A Counter is both the object that moves and the
 * receiver of the callbacks, and its count tells how many arrived.
 */
#include "platform/display.h"
#include "platform/timer.h"
#include "platform/tween.h"
#include "tests/support/running.h"

#include <gtest/gtest.h>

namespace {

class Counter : public Display {
public:
    void count() { ++counted; }
    // Calls one to four start the timer again; the fifth leaves it alone, so that it can end.
    void restart(Timer& timer) {
        timer.reset();
        if (++counted < 5) timer.start();
    }
    int counted = 0;
};

} // namespace

TEST(Tween, ALaterTweenOfTheSamePropertyReplacesTheFirst) {
    Clock::stopForTests();
    auto box = make<Counter>();
    tween(box, Property::x, 0, 100, 1, Easing::strongIn, {box, &Counter::count});
    tween(box, Property::y, 0, 50, 1, Easing::strongOut, {box, &Counter::count});
    passTime(500);
    // After half of the one second, strongIn has covered 0.5^5 of the way, about 3.1 of 100, and
    // strongOut all but that share, about 48.4 of 50.
    EXPECT_NEAR(box->x(), 100 * std::pow(0.5, 5), 1.5);
    EXPECT_NEAR(box->y(), 50 * (1 - std::pow(0.5, 5)), 1);
    tween(box, Property::x, box->x(), 0, 0.25, Easing::strongOut, {box, &Counter::count});
    passTime(2000);
    EXPECT_EQ(box->x(), 0);
    EXPECT_EQ(box->y(), 50);
    EXPECT_EQ(box->counted, 2) << "the replaced tween doesn't report its end";
    EXPECT_EQ(nextTimerDue(), INFINITY) << "nothing runs when nothing moves";
}

TEST(Timer, TicksCanBeResetAndStopWithTheirOwner) {
    Clock::stopForTests();
    auto owner = make<Counter>();
    auto timer = make<Timer>(50.0, 3, Callback{owner, &Counter::count}, Callback{owner, &Counter::count});
    timer->start();
    passTime(49);
    EXPECT_EQ(owner->counted, 0);
    timer->reset();
    timer->start();
    passTime(49);
    EXPECT_EQ(owner->counted, 0) << "a reset timer begins again";
    passTime(500);
    EXPECT_EQ(owner->counted, 4) << "three ticks and the end";

    every(10, {owner, &Counter::count});
    // Ticks at 10 and 20 milliseconds raise the count from 4 to 6.
    passTime(25);
    EXPECT_EQ(owner->counted, 6);

    auto restarted = make<Counter>();
    make<Timer>(50.0, 1, Callback{restarted, &Counter::restart}, Callback{restarted, &Counter::count})
        ->start();
    passTime(1000);
    EXPECT_EQ(restarted->counted, 6) << "one end, after the tick that didn't restart the timer";
    // The repeating timer has no end of its own, so it must stop when its owner goes.
    owner = nullptr;
    passTime(25);
    EXPECT_EQ(nextTimerDue(), INFINITY);
}
