/*
 * Prints a line of text and makes it clickable if there is a handler.
 */
#include "ui/controls/url.h"

#include "text/text_library.h"
#include "ui/controls/cursor_control.h"

void URL::build(const Text& text, const Callback& clickHandler, int colour, double opacity,
                bool hasBackground) {
    TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL, colour, opacity)
        ->print(Ref<Display>(this), text, 0, 0);
    // The box is measured from the printed text: 100 by 20 units get a box of 110 by 27.
    if (hasBackground)
        drawRoundRect({-5, -3.5, width() + 10, height() + 7}, 5, {.fill = 0xFFFFFF, .opacity = 0.15});
    showButtonCursor(Ref<Display>(this));
    if (clickHandler) on("click", clickHandler);
}
