#include "ui/controls/animated_control.h"

#include <algorithm>

namespace {

// Returns the next value of an animation that is now at `from`, and goes on to `to` in steps of equal size.
// `ticksLeft` is the number of steps that are left, including this one. The last step reaches `to`.
double step(double from, double to, int ticksLeft) { return from + (to - from) / ticksLeft; }

int getNewColourFromTicksLeft(int from, int to, int ticksLeft) {
    int colour = 0;
    for (int shift : {16, 8, 0})
        colour |= int(step(from >> shift & 255, to >> shift & 255, ticksLeft)) << shift;
    return colour;
}

} // namespace

void AnimatedControl::animate(const Animation& animation) {
    stopAnimation();
    animationFlags = animation;
    ticksLeft = std::max(1, animation.time / animation.interval);
    animationTimer = every(animation.interval, {this, &AnimatedControl::onAnimationTick});
}

void AnimatedControl::stopAnimation() {
    if (animationTimer) animationTimer->stop();
}

void AnimatedControl::onAnimationTick() {
    const Animation& to = animationFlags;
    if (to.colour) colour = getNewColourFromTicksLeft(colour, *to.colour, ticksLeft);
    if (to.backgroundColour)
        backgroundColour = getNewColourFromTicksLeft(backgroundColour, *to.backgroundColour, ticksLeft);
    if (to.alpha) controlAlpha = step(controlAlpha, *to.alpha / 255, ticksLeft);
    if (to.backgroundAlpha) backgroundAlpha = step(backgroundAlpha, *to.backgroundAlpha / 255, ticksLeft);
    onRender();
    if (--ticksLeft > 0) return;
    stopAnimation();
    onAnimationEnd();
}
