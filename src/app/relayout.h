// Lays out the screens on the stage again when the size of the window has changed.
#pragma once

#include "core/lifetime.h"

class Timer;

namespace Global {

// The window's size can change many times in a row, for example while the player drags its edge. The screens
// are laid out only once: `resizeInterval` milliseconds after the last change. For this, each change calls
// `resizeHandler`, which starts `resizeTimer` again. When the time is over, the timer calls
// `resizeTimerHandler`, which calls `resizeScreen`.
constexpr double resizeInterval = 50;
inline OfRun<Ref<Timer>> resizeTimer;
void resizeHandler();
void resizeTimerHandler();
// Lays out the screens immediately, without waiting for `resizeTimer`.
void resizeScreen();
// If `on` is true, each change of the window's size also moves everything on the stage to the middle. This is
// used while the packaged files load.
void setToRepositionOnResize(bool on);

} // namespace Global
