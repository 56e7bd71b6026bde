// Functions that draw parts of the screens about the player's own sleuths.
#pragma once

#include "ui/controls/store_ui.h"

namespace SleuthUI {

constexpr int RIM = 0x6E5C17; // dull brass, for the borders of plates and tiles

// Returns a background in the store's colour, with a line along its inner edge. `line` is the line's width.
Ref<Display> plate(double width, double height, double line = 2);
// Returns a box with a picture from the server, which is stretched to fill the box. The box is empty until
// the picture is loaded.
Ref<Display> stretchedPicture(const Text& path, double width, double height);

inline Ref<TextFont> white(unsigned size, int opacity = 255) {
    return Layout::font(size, 0xFFFFFF, opacity / 255.0);
}
inline Ref<TextFont> gold(unsigned size) { return Layout::font(size, StoreUI::GOLD); }
inline Ref<Display> label(const TextID& id, const Ref<TextFont>& font, const char* ending = "") {
    return Layout::printed(TextIDs::getText(id) + ending, font);
}

// Shows a text in a box over a screen of this size, until the player clicks OK. The `name` of the box is
// "overlay".
void createMessageBox(Display& screen, double width, double height, const Text& text);

} // namespace SleuthUI
