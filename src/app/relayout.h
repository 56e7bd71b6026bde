// When all that lies on the stage is laid out anew: after a change of the window's size.
#pragma once

#include "core/lifetime.h"

class Timer;

namespace Global {

// After a burst of changes, the screens are laid out anew once, `resizeInterval` milliseconds behind the last
// of them.
constexpr double resizeInterval = 50;
inline OfRun<Ref<Timer>> resizeTimer;
void resizeHandler();
void resizeTimerHandler();
void resizeScreen();
// While the packaged files load, everything on the stage is centred instead.
void setToRepositionOnResize(bool on);

} // namespace Global
