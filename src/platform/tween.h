// Moves a display, or changes its scale or opacity, little by little:
//
//     tween(card, Property::opacity, 0, 1, 0.75, Easing::strongOut);
//
// A new tween replaces one that still runs for the same property of the display. `ended` is called after the
// last step, but not if the tween was replaced or stopped. A tween goes on even when its display has left the
// stage.
#pragma once

#include "platform/callback.h"

enum class Property { x, y, scaleX, scaleY, opacity };
// How the speed changes. `strongIn` begins slowly, and `strongOut` ends slowly. `elasticInOut` swings a
// little beyond the first and the last value.
enum class Easing { strongIn, strongOut, elasticInOut };

void tween(const Ref<Display>& display, Property property, double from, double to, double seconds,
           Easing easing, const Callback& ended = {});
void stopTweens(const Ref<Display>& display);
