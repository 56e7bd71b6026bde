// A line of coloured text that can be clicked. What the click opens is up to the screen.
#pragma once

#include "platform/display.h"

class URL : public Display {
public:
    static constexpr int COLOUR = 0x007A9F;

    // The background is a faint one, for places where the text alone would get lost.
    void build(const Text& text, const Callback& clickHandler, int colour = COLOUR, double opacity = 1,
               bool hasBackground = false);
};
