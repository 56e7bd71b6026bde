// Makes small controls easy to touch. A finger hides a small control and often misses it narrowly. So on a
// touch screen, the control also gets touches close beside it, as if it were as large as a fingertip. But a
// touch that hits another control still goes to that control, unless that one is large, such as a map. A
// control that is completely hidden behind other displays gets no touches.
#pragma once

#include "platform/display.h"

namespace Fingertip {

constexpr double SIZE = 48; // in units; about 7 mm on a phone, where the stage is 500 units high

// Whether the player uses a touch screen. The setting "phone" switches this on.
inline bool isTouch = false;

// Returns the event at which a display should show its card or tip. At "leave" the display should hide it
// again.
//
// With a mouse, this event is "point": the mouse has moved onto the display. A click hides the card, so
// "point" is sent again when the mouse next moves. On a touch screen, the event is "hold": a finger has
// rested on the display for half a second. If the display does nothing at a click, a short tap is enough.
inline const char* hoverEvent() { return isTouch ? "hold" : "point"; }

// Returns the width or height for controls that lie close together, such as the rows of a list. With a mouse,
// this is `forMouse`. On a touch screen, it is at least 40 units, because a finger that misses one row would
// hit the next.
inline double widened(double forMouse) { return isTouch ? std::max(forMouse, 40.0) : forMouse; }

// Returns the display that the player means with a touch or click at `place`: the display at exactly this
// point, or a small control close beside it. `hitAt` must return the display at exactly a given point.
Ref<Display> targetAt(Point place, const std::function<Ref<Display>(Point)>& hitAt);

} // namespace Fingertip
