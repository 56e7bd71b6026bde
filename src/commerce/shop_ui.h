// Functions that several of the shop's windows use: one for their size, and one for the box with the
// subtotal.
#pragma once

#include "ui/controls/store_ui.h"
#include "ui/store/store_window.h"

namespace ShopUI {

constexpr double EDGE = 10; // the space between the parts of a window

// Returns the options of a window that takes this share of the stage, or the whole stage on a phone. The
// window has at least 700 by 500 units.
StoreWindow::Options largeWindow(double share, TextID title);

// Draws a box with the total of the open cart.
void drawSubtotal(const Ref<Display>& panel, const Rect& box);

} // namespace ShopUI
