// How what lies on the stage, and on the screens around the play, follows the window's size. Each screen
// draws itself anew in `MarketPlaceModuleResize`. Whoever holds it hands the size on:
//
//     layOutAnew(window, width, height);
//
// The screens that lie over it follow with it, and what the player has typed, chosen and scrolled to is there
// as before. So it is wherever a screen is drawn anew by this step:
//
//     redrawKeepingInputs(*list, [&] { list->bounds(width, height); });
//
// A control is known again by its name.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

#include <functional>

void redrawKeepingInputs(const Display& screen, const std::function<void()>& step);

// Does nothing to a display that is no such screen.
void layOutAnew(const Ref<Display>& screen, double width, double height);
void layOutScreensOver(const Display& ground, double width, double height);

// What the player has set on a screen that has gone is there on the one that takes its place.
void copyControlState(const Display& earlier, const Display& screen);

// Takes away what a screen has drawn, but not the screens that lie over it. What is drawn next belongs below
// them: `addChildAt`.
void clearUnderScreens(Display& ground);
