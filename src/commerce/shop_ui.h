// What the shop's windows have in common: their size and the subtotal.
#pragma once

#include "ui/controls/store_ui.h"
#include "ui/store/store_window.h"

namespace ShopUI {

constexpr double EDGE = 10; // between the parts of a window

// A share of the stage, all of it on a phone, and never less than 700 by 500.
StoreWindow::Options largeWindow(double share, TextID title);

// A plate with the total of the open cart.
void drawSubtotal(const Ref<Display>& panel, const Rect& box);

} // namespace ShopUI
