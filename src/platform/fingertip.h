// Makes small controls easy to touch, because a finger often misses them narrowly.
//
// On a phone, a small control also gets touches close beside it, as if it were about as large as a fingertip.
// But a touch that hits another control still goes to that control, unless that control is large, such as a
// map.
#pragma once

#include "platform/display.h"

namespace Fingertip {

constexpr double SIZE = 48; // in units; about 7 mm on a phone, where the stage is 500 units high
constexpr double SLIP = 10; // in units; a finger or the mouse can move this far during a tap or click

// Whether the player uses a finger, as on a phone. The setting "phone" decides this: a desktop's touch screen
// counts as a mouse.
inline bool isTouch = false;

// Returns the event at which a display should show its card or tip. At "leave" the display should hide it
// again.
// - With a mouse, the event is "point": the mouse has moved onto the display. If a click has hidden the card,
//   "point" comes again when the mouse next moves.
// - On a phone, the event is "hold": a finger has rested on the display for half a second. A display
//   that does nothing at a click also gets "hold" after a short tap.
inline const char* hoverEvent() { return isTouch ? "hold" : "point"; }

// Returns the width or height for controls that lie close together, such as the rows of a list. With a mouse,
// this is `forMouse`. On a phone, it is at least 40 units, so that a finger doesn't hit the next row.
inline double widened(double forMouse) { return isTouch ? std::max(forMouse, 40.0) : forMouse; }

// Returns the display that the player means with a touch or click at `place`: the display at exactly this
// point, or a small control close beside it. `hitAt` must return the display at exactly a given point.
Ref<Display> targetAt(Point place, const std::function<Ref<Display>(Point)>& hitAt);

} // namespace Fingertip
