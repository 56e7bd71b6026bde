#include "hub/storelook.h"

#include "ui/controls/cursorcontrol.h"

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

void StoreLook::printStoryName(const Ref<Display>& display, const Text& name, const Rect& box) {
    auto nameFont = font(TextLibrary::LARGE, HeaderButton::selectedButtonTextColor);
    Text shown = name;
    for (size_t letters = unitLength(name);
         letters > 0 && nameFont->getTextBoundaries(shown).width > box.width;)
        shown = cut(name, 0, --letters) + "...";
    const Rect text = nameFont->getTextBoundaries(shown);
    nameFont->print(display, shown, box.x + (box.width - text.width) / 2,
                    box.y + (box.height - text.height) / 2);
}

void StoreLook::showButtonCursor(const Ref<Display>& over) {
    over->on("enter", {&CursorControl::changeCursorType, "button"});
    over->on("leave", {&CursorControl::resetCursorToDefault});
}
