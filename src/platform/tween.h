// Moves one property of a display over time. A later tween of the same property takes over from a running
// one. It goes on when its display has left the stage; `ended` comes after the last step, never for one that
// was taken over.
#pragma once

#include "platform/callback.h"

enum class Property { x, y, scaleX, scaleY, opacity };
// Strong easings grow with the fifth power of time.
enum class Easing { strongIn, strongOut, elasticInOut };

void tween(const Ref<Display>& display, Property property, double from, double to, double seconds,
           Easing easing, const Callback& ended = {});
void stopTweens(const Ref<Display>& display);
