// Makes small controls easy to touch. A finger hides a small control and often misses it narrowly. So on a
// touch screen, the control also gets touches close beside it, as if it were as large as a fingertip. But a
// touch that hits another small control still goes to that control. A control that is completely hidden
// behind other displays gets no touches.
#pragma once

#include "platform/display.h"

namespace Fingertip {

constexpr double SIZE = 48; // in units; about 7 mm on a phone, where the stage is 500 units high

// Whether the player uses a touch screen. Set on phones and tablets; with a mouse it is false.
inline bool isTouch = false;

// Returns the event at which a display should show its card or tip. At "leave" the display should hide it
// again.
//
// With a mouse, the event is "point". It is sent when the mouse comes to the display, and after a click when
// the mouse moves again. On a touch screen, the event is "hold". It is sent when a finger has rested on the
// display for half a second; lifting the finger is then no click. If the display does nothing at a click, a
// short tap sends "hold" too.
inline const char* hoverEvent() { return isTouch ? "hold" : "point"; }

// Returns the width or height for controls that lie close together, such as the rows of a list. With a mouse,
// this is `forMouse`. On a touch screen, it is at least 40 units, because a finger that misses one row would
// hit the next.
inline double widened(double forMouse) { return isTouch ? std::max(forMouse, 40.0) : forMouse; }

// Returns the display that the player means with a touch or click at `place`: the display at exactly this
// point, or a small control close beside it. `hitAt` must return the display at exactly a given point.
Ref<Display> targetAt(Point place, const std::function<Ref<Display>(Point)>& hitAt);

} // namespace Fingertip
