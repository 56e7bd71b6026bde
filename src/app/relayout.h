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
void resizeTimerHandler(); // stops `resizeTimer`, and lays out the screens
// Lays out the screens immediately, without waiting for `resizeTimer`.
void resizeScreen();
// Sets whether each new layout also moves everything on the stage to the middle of the window. This is on
// only while the game shows its first screen, with the progress of loading. That screen doesn't adapt to the
// window's size itself.
void setToRepositionOnResize(bool on);

} // namespace Global
