/*
 * Draws the plates, frames and single lines of text that the store's panels share. The functions
 * keep no state: each works on the display it is given or returns a new object. `printLine` relies
 * on `shortened` to make its text fit before centring it.
 */
#include "hub/storelook.h"

namespace {

constexpr double CORNER = 6;
constexpr Paint PLATE{.fill = HeaderButton::barButtonColor,
                      .opacity = HeaderButton::uiOpacity,
                      .line = HeaderButton::buttonTextColor,
                      .lineOpacity = 0.35};

} // namespace

void StoreLook::drawPanel(const Ref<Display>& display, const Rect& box) {
    display->drawRoundRect(box, CORNER, PLATE);
}

void StoreLook::drawTitledPanel(const Ref<Display>& display, const Rect& box) {
    drawPanel(display, box);
    // Inset by 1 so that the strip leaves the plate's rim visible. It ends exactly `TITLE_HEIGHT`
    // below the top of the box.
    display->drawRoundRect({box.x + 1, box.y + 1, box.width - 2, TITLE_HEIGHT - 1},
                           Figure::Corners{CORNER, CORNER, 0, 0}, {.fill = HeaderButton::uiTitleBar});
}

ButtonData StoreLook::button(const Text& label, double width, double height, const char* picture,
                             const char* hoverPicture, const Call& onClick) {
    ButtonData data;
    data.ButtonText = label;
    data.ButtonTextSize = TextLibrary::SMALL;
    data.ButtonSizeWidth = width;
    data.ButtonSizeHeight = height;
    data.ButtonInactiveAndDefaultPicName = picture;
    data.ButtonActivePicName = hoverPicture;
    data.setRGB_Hex(HeaderButton::buttonTextColor);
    data.ButtonOnClick = onClick;
    return data;
}

Ref<Display> StoreLook::frame(double width, double height) {
    auto frame = make<Display>(), shape = make<Display>();
    for (const auto& each : {frame, shape}) each->drawRoundRect({0, 0, width, height}, CORNER, {.fill = 0});
    // As a child, the mask shares the frame's position.
    frame->addChild(shape);
    frame->setMask(shape);
    return frame;
}

Text StoreLook::shortened(const Text& text, const Ref<TextFont>& textFont, double width) {
    Text shown = text;
    // Each round cuts the original text, not `shown`, so the dots don't pile up: "Story" becomes
    // "Stor...", then "Sto...". If nothing fits, "..." remains even when it is too wide. An empty
    // text stays empty.
    for (size_t letters = unitLength(text); letters > 0 && textFont->getTextBoundaries(shown).width > width;)
        shown = cut(text, 0, --letters) + "...";
    return shown;
}

Rect StoreLook::printLine(const Ref<Display>& display, const Text& text, const Rect& box, int colour) {
    auto large = font(TextLibrary::LARGE, colour);
    const Text shown = shortened(text, large, box.width);
    Rect place = large->getTextBoundaries(shown);
    // Uses the width after shortening: a text 120 wide in a box at 10 with a width of 200 starts
    // at 50.
    place.x = box.x + (box.width - place.width) / 2;
    place.y = box.y + (box.height - place.height) / 2;
    large->print(display, shown, place.x, place.y);
    return place;
}
