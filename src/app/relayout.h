// Lays out the screens on the stage again when the size of the window has changed.
#pragma once

#include "core/lifetime.h"

class Timer;

namespace Global {

// When the window changes its size, most screens are laid out again only `resizeInterval` milliseconds after
// the last change. Otherwise they would be laid out many times while the player drags the window's edge.
constexpr double resizeInterval = 50;
inline OfRun<Ref<Timer>> resizeTimer;
void resizeHandler();      // restarts `resizeTimer`; call this whenever the window's size changes
void resizeTimerHandler(); // stops `resizeTimer`, and lays out the screens
// Lays out the screens immediately, without waiting for `resizeTimer`.
void resizeScreen();
// Sets whether each new layout also moves everything on the stage to the middle of the window. This is on
// only while the game shows its first screen, with the progress of loading. That screen doesn't adapt to the
// window's size itself.
void setToRepositionOnResize(bool on);

} // namespace Global
