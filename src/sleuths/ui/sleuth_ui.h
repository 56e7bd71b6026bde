// What the screens for the player's own sleuths are drawn with.
#pragma once

#include "ui/controls/store_ui.h"

namespace SleuthUI {

constexpr int RIM = 0x6E5C17; // dull brass, round plates and tiles

// In the store's colour, with a line along its inner edge.
Ref<Display> plate(double width, double height, double line = 2);
// A picture from the server that fills a box, whatever its shape. Until it has come the box is empty.
Ref<Display> filledWith(const Text& path, double width, double height);

// The opacity counts to 255.
inline Ref<TextFont> white(unsigned size, int opacity = 255) {
    return Layout::font(size, 0xFFFFFF, opacity / 255.0);
}
inline Ref<TextFont> gold(unsigned size) { return Layout::font(size, StoreUI::GOLD); }
inline Ref<Display> label(const TextID& id, const Ref<TextFont>& font, const char* ending = "") {
    return Layout::printed(TextIDs::getText(id) + ending, font);
}

// Says something in a box over a screen of this size, until OK is pressed. It is named "overlay".
void createMessageBox(Display& screen, double width, double height, const Text& text);

} // namespace SleuthUI
