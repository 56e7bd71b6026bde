// A small turning wheel: it stands where something from the server will be.
#pragma once

#include "platform/display.h"
#include "platform/timer.h"

class LoaderSpinner : public Display {
public:
    // The wheel takes the middle quarter of the box. A box of size 0 shows nothing.
    void build(double width, double height, int spokeColour = 0, bool hasNoOutline = false);

private:
    void turn();

    // Hidden for the first tenth of a second: what comes at once comes without a flicker.
    Ref<Display> content;
    Ref<Display> spokes;
    Ref<Timer> timer;
};
