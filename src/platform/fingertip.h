// Makes small controls easy to touch. A finger covers more than a small control, and hides it. So on a phone
// the control also gets the touches that narrowly miss it, as if it were at least as large as a fingertip. It
// takes them from the background or a large area, but never from another small control. A control that is
// completely covered gets none.
#pragma once

#include "platform/display.h"

namespace Fingertip {

constexpr double SIZE = 48; // in units; about 7 mm on a phone, where the stage is 500 units high

// Whether the player uses a touch screen. Set on phones and tablets; with a mouse it is false.
inline bool isTouch = false;

// Returns the event at which a card or a tip about something should appear. It should disappear at "leave". A
// mouse sends "point" when it comes to the thing, and again when it moves on after a click. A finger sends
// "hold" after resting on the thing for a while, so that not every tap shows the card; lifting the finger is
// then no click. If the thing does nothing at a click, a tap sends "hold" as well.
inline const char* hoverEvent() { return isTouch ? "hold" : "point"; }

// Returns the size for controls that lie close together, such as the rows of a list: on a touch screen at
// least 40 units. A touch that misses such a control hits the next one, so each must be large enough for a
// finger.
inline double widened(double forMouse) { return isTouch ? std::max(forMouse, 40.0) : forMouse; }

// Returns the display that a touch at this place is meant for: what is exactly there, or a small control
// beside it. `hitAt` must return the display that is exactly at a place of the stage.
Ref<Display> targetAt(Point place, const std::function<Ref<Display>(Point)>& hitAt);

} // namespace Fingertip
