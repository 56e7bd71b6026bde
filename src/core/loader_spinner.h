// A small turning wheel, shown in a place where something from the server will appear.
#pragma once

#include "platform/display.h"
#include "platform/timer.h"

class LoaderSpinner : public Display {
public:
    // Makes a spinner for a box of this size. The wheel is in the middle, and has a quarter of the box's
    // width and height. Nothing is shown if the width or the height is 0.
    void build(double width, double height, int spokeColour = 0, bool hasNoOutline = false);

private:
    void turn();

    // The wheel and the outline of its box. Hidden for the first tenth of a second, so that nothing flickers
    // if the server answers at once.
    Ref<Display> content;
    Ref<Display> spokes;
    Ref<Timer> timer;
};
