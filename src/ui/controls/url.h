// A line of coloured text that can be clicked, like a link on a web page. The screen decides what a click
// does.
#pragma once

#include "platform/display.h"

class URL : public Display {
public:
    static constexpr int COLOUR = 0x007A9F;

    // `hasBackground` adds a faint background, for places where the text alone would be hard to see.
    void build(const Text& text, const Callback& clickHandler, int colour = COLOUR, double opacity = 1,
               bool hasBackground = false);
};
