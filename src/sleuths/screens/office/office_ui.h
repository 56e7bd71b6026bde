// What the office and its renovation are drawn with.
#pragma once

#include "platform/display.h"

namespace OfficeUI {

constexpr double BAR_HEIGHT = 50;

// Makes a display smaller until it fits into a slot, a tile or the like. It never gets larger.
Ref<Display> shrunkInto(const Ref<Display>& display, double width, double height);

// A plain box with a word in its middle, which is also its name. It is tinted under the pointer.
Ref<Display> flatButton(const Text& word, unsigned textSize, double width, double height, const Paint& paint,
                        const Callback& onClick);

} // namespace OfficeUI
