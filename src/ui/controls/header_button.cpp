/*
 * Draws a tab as a tinted rectangle with a centred title, and draws it anew in other colours each
 * time it is selected or deselected.
 */
#include "ui/controls/header_button.h"

#include "text/text_library.h"

void HeaderButton::build(double width, double height, const Text& tabTitle) {
    tabWidth = width;
    tabHeight = height;
    title = tabTitle;
    draw(false);
}

void HeaderButton::draw(bool isSelected) {
    removeChildren();
    clearDrawing();
    drawRect({0, 0, tabWidth, tabHeight}, {.fill = isSelected ? selectedBarButtonColor : barButtonColor,
                                           .opacity = isSelected ? selectedButtonOpacity : buttonOpacity});
    // Both sizes must exceed their limits for the larger font: 120 by 50 gets XLARGE, but 120 by
    // 45 gets LARGE.
    unsigned size = tabWidth > 100 && tabHeight > 45 ? TextLibrary::XLARGE : TextLibrary::LARGE;
    TextLibrary::requestTextColour(TextLibrary::MAINFONT, size,
                                   isSelected ? selectedButtonTextColor : buttonTextColor,
                                   isSelected ? selectedTextOpacity : textOpacity)
        ->printCentered(Ref<Display>(this), title, tabWidth, tabHeight);
}
