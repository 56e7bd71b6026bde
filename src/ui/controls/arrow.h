// The arrow with which a story's tutorial points at something. The pointer passes through it.
#pragma once

#include "platform/display.h"

class Arrow : public Display {
public:
    // The picture's top-left corner, about which it is turned clockwise. All in whole units and degrees.
    void build(int x, int y, int angle);
};
