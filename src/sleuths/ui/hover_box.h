// A box beside the pointer that explains what the player points at. The box is on top of everything else on
// the stage, but clicks go through it.
#pragma once

#include "platform/display.h"

namespace HoverBox {

// Shows `box` beside the pointer until `over` gets the event "leave" (see platform/event.h). Call this from a
// handler of Fingertip::hoverEvent().
void show(const Ref<Display>& over, const Ref<Display>& box, double distance = 20);

// Returns a black box with round corners and a margin around `words`.
Ref<Display> around(const Ref<Display>& words, double opacity = 1);

} // namespace HoverBox
