// The line that shows where typed letters will stand. It blinks only while its control is on the stage.
#pragma once

#include "platform/display.h"
#include "platform/timer.h"

class Caret : public Display {
public:
    void build(double height, int colour = 0, double thickness = 1, double blinkTime = 600);

    // Seen from now on, and then in turns. Without blinking it is hidden.
    void setBlinking(bool isBlinking);

private:
    void blink() { setVisible(!isVisible()); }

    double blinkTime = 0;
    Ref<Timer> blinking;
};
