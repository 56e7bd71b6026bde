// Functions that redraw screens, and keep what the player has typed, chosen and scrolled to.
//
// `layOutAnew` gives a new size to a screen that inherits MarketPlaceModulesInterface. It also redraws the
// screens among the children of this screen:
//
//     layOutAnew(window, width, height);
//
// For other redraws, use `redrawKeepingInputs`. Pass it the screen, and a function that redraws the screen:
//
//     redrawKeepingInputs(*this, [&] { createInterface(); });
//
// Give a `name` to inputs, check boxes and combo boxes. After the redraw, each new control gets the value of
// the old control that has the same type and the same name. A new close button also gets the time at which
// the player first saw its window, so that Escape can close this window at once.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

#include <functional>

void redrawKeepingInputs(const Display& screen, const std::function<void()>& step);

// Redraws a screen in a new size, and also the screens among its children. Does nothing if `screen` doesn't
// inherit MarketPlaceModulesInterface.
void layOutAnew(const Ref<Display>& screen, double width, double height);
// Redraws all screens among the children of `ground` in a new size, as `layOutAnew` does.
void layOutScreensOver(const Display& ground, double width, double height);

// Sets the controls of a new screen to what the player has typed, chosen and scrolled to on `earlier`, the
// screen that it replaces.
void copyControlState(const Display& earlier, const Display& screen);

// Removes the children of a screen, but not the other screens that are open above it. Add the new children
// with `addChildAt`, so that they are below those screens.
void removeAllButScreens(Display& ground);
