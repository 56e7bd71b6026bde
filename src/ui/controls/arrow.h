// The arrow with which a story's tutorial points at something. The pointer passes through it.
#pragma once

#include "platform/display.h"

class Arrow : public Display {
public:
    // The angles of an arrow that stands on this side of what its tip touches.
    static constexpr int RIGHT_OF = -45, BELOW_RIGHT = 0, LEFT_OF = 135, ABOVE_LEFT = 180, ABOVE = -135,
                         ABOVE_RIGHT = -90;

    // The picture's top-left corner, about which it is turned clockwise. All in whole units and degrees.
    void build(int x, int y, int angle);
};
