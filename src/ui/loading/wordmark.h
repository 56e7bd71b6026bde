// Draws names in thin lines, for the moments before any font is loaded.
#pragma once

#include "platform/display.h"

// Draws a word with its middle at `middle`. `height` is the height of the letters, and `spacing` the space
// between them. Letters that aren't in `alphabet` (wordmark.cpp), such as lower-case letters, leave a gap.
void drawWordmark(Display& display, const char* word, Point middle, double height, double spacing,
                  int colour);

// Draws a part of a ring, clockwise from the angle `from` to the angle `to`. The angles are in degrees, and 0
// is on the right.
void drawArc(Display& display, Point middle, double radius, double thickness, double from, double to,
             const Paint& paint);
