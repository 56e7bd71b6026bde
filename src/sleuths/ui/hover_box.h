// A box of help beside the pointer. It lies above everything, stays on the stage, and lets the pointer
// through.
#pragma once

#include "platform/display.h"

namespace HoverBox {

// For a handler of "enter": the box stands right of the pointer, or left of it where the stage ends, with its
// lower edge at the pointer's height. It goes when the pointer leaves `over`, or that leaves the stage.
void show(const Ref<Display>& over, const Ref<Display>& box, double distance = 20);

// A black plate with round corners and a margin round some words.
Ref<Display> around(const Ref<Display>& words, double opacity = 1);

} // namespace HoverBox
