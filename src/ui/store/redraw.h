// Functions that redraw screens, for example when the window has a new size, and keep what the player has
// typed, chosen and scrolled to. A screen is a display that draws itself in `MarketPlaceModuleResize`. To
// give a screen a new size, call `layOutAnew`:
//
//     layOutAnew(window, width, height);
//
// This also redraws the screens that are open above that screen. If you redraw a screen for another reason,
// do it within `redrawKeepingInputs`:
//
//     redrawKeepingInputs(*list, [&] { list->bounds(width, height); });
//
// After the redraw, each new control gets the value of the old control that has the same type and the same
// `name`. So inputs, check boxes and combo boxes need a name.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

#include <functional>

void redrawKeepingInputs(const Display& screen, const std::function<void()>& step);

// Redraws a screen in a new size, and the screens that are open above it. Does nothing if `screen` doesn't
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
