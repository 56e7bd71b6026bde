// What the panels of the store and the library have in common.
#pragma once

#include "text/text_library.h"
#include "ui/controls/button.h"
#include "ui/controls/header_button.h"

namespace StoreLook {

constexpr double MARGIN = 8, CORNER = 6, TITLE_HEIGHT = 34, NAME_HEIGHT = 30, WINDOW_BAR = 40;

inline Ref<TextFont> font(unsigned size, int colour = HeaderButton::buttonTextColor) {
    return TextLibrary::requestTextColour(TextLibrary::MAINFONT, size, colour);
}

// A dark plate with a thin rim.
void drawPanel(const Ref<Display>& display, const Rect& box);
// The same with a strip for a title along its top.
void drawTitledPanel(const Ref<Display>& display, const Rect& box);

// A window's plate, from the display's corner on. With a title, also an empty one, it has a bar for it.
void drawWindow(const Ref<Display>& display, double width, double height, const Text& title = {});
// Named "X", at the right end of such a bar.
Ref<Button> addX(Display& window, double width, const Call& onClick);

// A button of the store's own pictures, with a small label.
ButtonData button(const Text& label, double width, double height, const char* picture,
                  const char* hoverPicture, const Call& onClick);

// A dialog's button, and a small square one such as "X" or "<". Both are named after their label.
Ref<Button> dialogButton(const Text& label, double width, double height, const Call& onClick);
Ref<Button> pageButton(const Text& label, const Call& onClick);

// A black box with round corners, which also clips what lies in it.
Ref<Display> frame(double width, double height);

// As much of one line as fits into a width, with three dots for what is left out.
Text shortened(const Text& text, const Ref<TextFont>& textFont, double width);
// Prints one line in the middle of a box, shortened when it is too long for it, and tells where it stands.
Rect printLine(const Ref<Display>& display, const Text& text, const Rect& box,
               int colour = HeaderButton::selectedButtonTextColor);
// Wrapped, each line in the middle of the box's width, from its top on. Gives the height.
double printCentredLines(const Ref<Display>& display, const Ref<TextFont>& font, const Text& text,
                         const Rect& box);

// Pale words in the middle of a place that would be empty without them.
void printNotice(const Ref<Display>& display, const Text& text, const Rect& box);

// "Please wait" on a dark layer of the stage's size, named "pleaseWait", which takes every click.
Ref<Display> waitLayer();

} // namespace StoreLook
