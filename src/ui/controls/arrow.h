// The arrow with which a story's tutorial points at something on the screen. The arrow itself can't be
// clicked, but a button behind it in the same parent can.
#pragma once

#include "platform/display.h"

class Arrow : public Display {
public:
    // Angles for `build`. Each is named after the side of the target on which the arrow is drawn.
    static constexpr int RIGHT_OF = -45, BELOW = 45, LEFT_OF = 135, ABOVE_LEFT = 180, ABOVE = -135;

    // Puts the arrow's tip (the picture's top-left corner) at (`x`, `y`), and turns the arrow around its tip,
    // clockwise by `angle` degrees.
    void build(int x, int y, int angle);
};
