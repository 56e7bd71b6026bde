// Names drawn in thin brass letters, for the moments before any font is loaded.
#pragma once

#include "platform/display.h"

// Draws capitals with the middle of the word at `middle`. Letters without a drawing leave a gap.
void drawWordmark(Display& display, const char* word, Point middle, double height, double spacing,
                  int colour);

// Part of a ring, clockwise between two angles in degrees, 0 at the right.
void drawArc(Display& display, Point middle, double radius, double thickness, double from, double to,
             const Paint& paint);
