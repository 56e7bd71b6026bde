// A control whose colours and opacities can change gradually. At each step, `onRender` draws the control with
// the new values.
//
//     control->animate({.colour = 0xFF0000, .time = 500});
#pragma once

#include "platform/timer.h"
#include "ui/controls/control.h"

class AnimatedControl : public Control {
public:
    // The colours and opacities at the end of an animation. Values that aren't set don't change.
    struct Animation {
        std::optional<int> colour = {}, backgroundColour = {};
        std::optional<double> alpha = {}, backgroundAlpha = {}; // opacities, 0 to 255
        int time = 1000, interval = 50; // duration of the animation and of one step, in milliseconds
    };

    // Starts an animation, and stops one that is still running. Each step redraws the control.
    void animate(const Animation& animation);
    void stopAnimation();
    bool isInAnimation() const { return animationTimer && animationTimer->isRunning(); }

protected:
    virtual void onAnimationEnd() {} // runs after the last step, but not if the animation was stopped before

private:
    void onAnimationTick();

    Animation animationFlags;
    Ref<Timer> animationTimer;
    int ticksLeft = 0;
};
