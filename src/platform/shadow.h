// A soft shadow or glow around everything that a display draws; see Display::setShadows. A glow is a shadow
// whose distance is 0.
#pragma once

#include "platform/bitmap.h"

struct Shadow {
    double distance = 0, angle = 0; // the angle in degrees, clockwise from the right
    int colour = 0;
    double opacity = 1;
    double blurX = 4, blurY = 4;
    double strength = 1;
    int passes = 1;       // how often the shadow is blurred: more passes make it softer
    bool isInner = false; // the shadow falls inwards from the edge, over what the display draws

    // How far the shadow may reach beyond the display's box. This length, `distance` and the blur are
    // measured in the display's own coordinates.
    double reach() const { return distance + passes * std::max(blurX, blurY) / 2 + 1; }
    // Returns the shadow of `content`, a picture of what the display draws. The returned bitmap has the same
    // size, and the shadow in it is already moved by `distance`. `sharpness` is the number of pixels for each
    // unit of the display, for example 2 on a sharp screen.
    Ref<Bitmap> of(const Bitmap& content, double sharpness) const;
};
