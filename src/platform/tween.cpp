/*
 * Runs tweens on one shared timer. `tween` puts an entry in `running` and starts the timer, whose
 * ticks call `step` to set the properties and take out finished entries. Progress is computed from
 * the clock, not from the number of ticks, so a late tick makes a bigger step and the tween still
 * ends on time.
 */
#include "platform/tween.h"

#include "platform/display.h"
#include "platform/timer.h"

#include <numbers>

namespace {

constexpr double STEP = 1000.0 / 60;

struct Tween {
    Ref<Display> display;
    Property property;
    // `start` and `length` are in milliseconds.
    double from, to, start, length;
    Easing easing;
    Callback ended;
};

std::vector<Tween> running;
Ref<Timer> steps;

// Returns how far a tween has come, as a share of its whole way. `t` is the share of its time that has
// passed. Both go from 0 to 1, but with elastic easing, the result is sometimes a little below 0 or above 1.
double eased(Easing easing, double t) {
    switch (easing) {
    case Easing::strongIn:
        return std::pow(t, 5);
    case Easing::strongOut:
        return 1 - std::pow(1 - t, 5);
    case Easing::elasticInOut:
        break;
    }
    // The formula below doesn't give exactly 0 and 1 at the ends. Its halves meet in the middle:
    // at 0.5, `swing` is -1, and the result is 0.5.
    if (t <= 0 || t >= 1) return t;
    constexpr double PERIOD = 0.45;
    double swing = std::sin((2 * t - 1 - PERIOD / 4) * 2 * std::numbers::pi / PERIOD);
    return t < 0.5 ? -std::exp2(20 * t - 10) * swing / 2 : std::exp2(10 - 20 * t) * swing / 2 + 1;
}

void set(Display& display, Property property, double value) {
    switch (property) {
    case Property::x:
        return display.setX(value);
    case Property::y:
        return display.setY(value);
    case Property::scaleX:
        return display.setScale(value, display.scaleY());
    case Property::scaleY:
        return display.setScale(display.scaleX(), value);
    case Property::opacity:
        return display.setOpacity(value);
    }
}

void step() {
    double now = Clock::now();
    std::vector<Tween> finished;
    for (size_t i = 0; i < running.size();) {
        Tween& tween = running[i];
        // A tween without length ends at its first step, without a division by zero.
        double t = tween.length > 0 ? std::clamp((now - tween.start) / tween.length, 0.0, 1.0) : 1;
        set(*tween.display, tween.property,
            t < 1 ? tween.from + (tween.to - tween.from) * eased(tween.easing, t) : tween.to);
        if (t < 1) {
            ++i;
            continue;
        }
        finished.push_back(std::move(tween));
        running.erase(running.begin() + i);
    }
    // Stop the timer before the callbacks run, because a callback may call `tween`, which starts
    // it again. Callbacks may also change `running`, so they wait until the loop is over.
    if (running.empty()) steps->stop();
    for (const auto& tween : finished) runGuarded(tween.ended);
}

} // namespace

void tween(const Ref<Display>& display, Property property, double from, double to, double seconds,
           Easing easing, const Callback& ended) {
    std::erase_if(running, [&](const Tween& t) { return t.display == display && t.property == property; });
    running.push_back({display, property, from, to, Clock::now(), seconds * 1000, easing, ended});
    set(*display, property, from);
    if (!steps) steps = make<Timer>(STEP, 0, Callback{&step});
    steps->start();
}

void stopTweens(const Ref<Display>& display) {
    // If nothing is left, the next `step` stops the timer.
    std::erase_if(running, [&](const Tween& t) { return t.display == display; });
}
