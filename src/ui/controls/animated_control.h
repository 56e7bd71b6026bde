// A control whose colours and opacities can change step by step.
#pragma once

#include "platform/timer.h"
#include "ui/controls/control.h"

class AnimatedControl : public Control {
public:
    // Where an animation leads. What is not given stays as it is.
    struct Animation {
        std::optional<int> colour = {}, backgroundColour = {};
        std::optional<double> alpha = {}, backgroundAlpha = {}; // 0 to 255
        int time = 1000, interval = 50;                         // milliseconds in all, and from step to step
    };

    // In place of one that is running. Each step draws the control anew.
    void animate(const Animation& animation);
    void stopAnimation();
    bool isInAnimation() const { return animationTimer && animationTimer->isRunning(); }

protected:
    virtual void onAnimationEnd() {} // not for one that was stopped

private:
    void onAnimationTick();

    Animation animationFlags;
    Ref<Timer> animationTimer;
    int ticksLeft = 0;
};
