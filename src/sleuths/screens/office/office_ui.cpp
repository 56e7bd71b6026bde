/*
 * Small drawing helpers for the office screens: one fits a display into a given size, the other
 * builds a text button whose hover effect is a hidden layer that pointer events switch on and off.
 */
#include "sleuths/screens/office/office_ui.h"

#include "sleuths/ui/sleuth_ui.h"

using namespace StoreUI;

Ref<Display> OfficeUI::shrunkInto(const Ref<Display>& display, double width, double height) {
    // The smaller ratio wins, so both sides fit: 400x100 into 200x80 gives min(0.5, 0.8) = 0.5,
    // which makes 200x50.
    if (display->width() > width || display->height() > height)
        display->setScale(display->scaleX() * std::min(width / display->width(), height / display->height()));
    return display;
}

Ref<Display> OfficeUI::flatButton(const Text& word, unsigned textSize, double width, double height,
                                  const Paint& paint, const Callback& onClick) {
    const Rect box{0, 0, width, height};
    auto button = make<Display>();
    button->name = word;
    button->mouseChildren = false;
    button->drawRect(box, paint);
    // The tint goes in before the word, so it lies under the text and never covers it.
    auto tint = put(*button, make<Display>(), 0, 0);
    tint->drawRect(box, {.fill = 0x999999, .opacity = paint.opacity});
    tint->setVisible(false);
    putInMiddle(*button, printedLine(word, SleuthUI::white(textSize), width), box);
    button->on("enter", {tint, &Display::setVisible, true});
    button->on("leave", {tint, &Display::setVisible, false});
    button->on("click", onClick);
    return button;
}
