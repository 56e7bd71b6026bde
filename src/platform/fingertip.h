// A fingertip is wider than many a control, and hides what it aims at. So on a phone a small control also
// takes the touches that miss it narrowly, as if it were a fingertip wide and high. It takes them from
// grounds and large surfaces, never from another control, and nothing that is wholly covered can be reached.
#pragma once

#include "platform/display.h"

namespace Fingertip {

constexpr double SIZE = 48; // about 7 mm, where the stage is 500 units high

// False for a mouse, which hits what it points at.
inline bool isTouch = false;

// What explains something, such as a card or a tip, shows itself at this event and goes at "leave". A mouse
// has only to move to a thing: "point" follows "enter", and comes again when it moves on after a click. A
// finger would cover the thing with each tap, and asks by resting on it: "hold" comes after a while, and the
// release that follows is no click. What does nothing at a click hears it at a tap as well.
inline const char* hoverEvent() { return isTouch ? "hold" : "point"; }

// Controls that lie close together, as the rows of a list do, have nothing between them to take. They must be
// large enough themselves.
inline double widened(double forMouse) { return isTouch ? std::max(forMouse, 40.0) : forMouse; }

// What a touch is meant for. `hitAt` tells what lies exactly at a place on the stage.
Ref<Display> targetAt(Point place, const std::function<Ref<Display>(Point)>& hitAt);

} // namespace Fingertip
