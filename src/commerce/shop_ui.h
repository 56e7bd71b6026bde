// Functions that several windows of the shop use.
#pragma once

#include "ui/controls/store_ui.h"
#include "ui/store/store_window.h"

namespace ShopUI {

constexpr double EDGE = 10; // the space between the parts of a window

// Returns the options for a large window. `share` is the part of the stage's width and height that the window
// takes, such as 0.8. On a phone or tablet, the window fills the stage. The window is always at least 700
// wide and 500 high, in the stage's units.
StoreWindow::Options largeWindow(double share, TextID title);

// Draws a box with the total of the open cart.
void drawSubtotal(const Ref<Display>& panel, const Rect& box);

} // namespace ShopUI
