// Functions that redraw screens, for example when the window has a new size, and keep what the player has
// typed, chosen and scrolled to. A screen draws itself in `MarketPlaceModuleResize`. The code that shows the
// screen passes a new size on with `layOutAnew`:
//
//     layOutAnew(window, width, height);
//
// This also redraws the screens that are open above it. If a screen is redrawn for another reason, do that
// within `redrawKeepingInputs`:
//
//     redrawKeepingInputs(*list, [&] { list->bounds(width, height); });
//
// A control is found again by its type and its `name`, so inputs, check boxes and combo boxes need a name.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

#include <functional>

void redrawKeepingInputs(const Display& screen, const std::function<void()>& step);

// Redraw screens in a new size: `layOutAnew` one screen and those that are open above it, `layOutScreensOver`
// all screens among the children of `ground`. Displays that aren't screens stay as they are.
void layOutAnew(const Ref<Display>& screen, double width, double height);
void layOutScreensOver(const Display& ground, double width, double height);

// Sets the controls of a new screen as the player has set them on `earlier`, the screen that it replaces.
void copyControlState(const Display& earlier, const Display& screen);

// Removes what a screen has drawn, but not the other screens that are open above it. Whatever is drawn next
// must be below those, so add it with `addChildAt`.
void removeAllButScreens(Display& ground);
