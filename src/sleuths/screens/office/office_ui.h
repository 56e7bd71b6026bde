// Functions for the screens of the player's office. The office consists of rooms that the player can furnish.
#pragma once

#include "platform/display.h"

namespace OfficeUI {

constexpr double BAR_HEIGHT = 50;

// Makes a display smaller if it doesn't fit into this size. Never makes it larger.
Ref<Display> shrunkInto(const Ref<Display>& display, double width, double height);

// Returns a button that is a plain box with a word in the middle. The word is also the button's `name`. The
// box gets a grey tint under the pointer.
Ref<Display> flatButton(const Text& word, unsigned textSize, double width, double height, const Paint& paint,
                        const Callback& onClick);

} // namespace OfficeUI
