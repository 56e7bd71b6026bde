// The blinking line that shows where typed letters will appear. It stops blinking when it leaves the stage.
#pragma once

#include "platform/display.h"
#include "platform/timer.h"

class Caret : public Display {
public:
    void build(double height, int colour = 0, double thickness = 1, double blinkTime = 600);

    // Shows the caret at once and lets it blink, or hides it.
    void setBlinking(bool isBlinking);

private:
    void blink() { setVisible(!isVisible()); }

    double blinkTime = 0;
    Ref<Timer> blinking;
};
