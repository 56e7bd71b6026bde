// Lays out the screens on the stage again when the size of the window has changed.
#pragma once

#include "core/lifetime.h"

class Timer;

namespace Global {

// The screens are laid out `resizeInterval` milliseconds after the last change of the window's size. This
// way, many changes in a row cause only one new layout, for example while the player drags the window's edge.
constexpr double resizeInterval = 50;
inline OfRun<Ref<Timer>> resizeTimer;
void resizeHandler();      // call this at each change of the size
void resizeTimerHandler(); // runs when `resizeTimer` ends
// Lays out the screens immediately, without waiting for `resizeTimer`.
void resizeScreen();
// Sets whether each change of the window's size also moves everything on the stage to the middle. The game
// needs this while the packaged files load.
void setToRepositionOnResize(bool on);

} // namespace Global
