// A soft shadow or glow round all that a display draws. A glow is a shadow without distance.
#pragma once

#include "platform/bitmap.h"

struct Shadow {
    double distance = 0, angle = 0; // clockwise from the right, in degrees
    int colour = 0;
    double opacity = 1;
    double blurX = 4, blurY = 4;
    double strength = 1;
    int passes = 1;       // of the blur: more are softer
    bool isInner = false; // falls from the edge inwards, over what is drawn

    // How far it reaches beyond the display's box.
    double reach() const { return distance + passes * std::max(blurX, blurY) / 2 + 1; }
    // The shadow of a drawn content, of the same size, with its distance worked in. `sharpness`: pixels in a
    // unit.
    Ref<Bitmap> of(const Bitmap& content, double sharpness) const;
};
