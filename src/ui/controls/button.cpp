#include "ui/controls/button.h"

#include "core/global.h"
#include "core/loader_utility.h"
#include "platform/fingertip.h"
#include "platform/picture.h"
#include "platform/shadow.h"
#include "text/reading_size.h"
#include "ui/controls/cursor_control.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr auto TOOLTIP = "toolTipOfTheButton";

// True from when a press of Enter has answered a dialog until the key is released. A held key sends more key
// presses, and they must not answer the next dialog.
bool isEnterHeld = false;
void keyReleased(KeyEvent& event) {
    if (event.keyCode == Key::ENTER) isEnterHeld = false;
}

// Returns the picture with this name that comes with the game, or else the picture with this path from the
// current or the built-in theme. Empty if there is neither.
Ref<Bitmap> pictureNamed(const Text& name) {
    if (auto packaged = LoaderUtility::getLoadedImage(name)) return packaged;
    if (!Global::UIController) return {};
    for (const auto* media : {&Global::UIController->currentMedia, &Global::UIController->defaultMedia})
        for (const auto& [element, row] : *media)
            if (row->mediaPath == name && row->mediaGraphic) return row->mediaGraphic;
    return {};
}

Ref<Display> stretched(const Ref<Bitmap>& bitmap, double width, double height) {
    if (!bitmap) return {};
    auto picture = make<Picture>(bitmap);
    picture->setSize(width, height);
    return picture;
}

// Adds `display` to `parent`, and hides everything outside a disc around the point `middle`.
void addInDisc(Display& parent, const Ref<Display>& display, Point middle, double radius) {
    auto disc = make<Display>();
    disc->drawCircle(middle, radius, {.fill = 0xFFFFFF});
    parent.addChild(display);
    parent.addChild(disc);
    display->setMask(disc);
}

// Returns how far to move a tooltip so that all of it is on the stage. `start` and `length` are the tooltip's
// x and width, or its y and height. If the tooltip is larger than the stage, its beginning stays visible.
double shiftIntoView(double stageLength, double start, double length) {
    return std::max(-start, std::min(0.0, stageLength - start - length));
}

unsigned oneSizeSmaller(unsigned size) {
    switch (size) {
    case TextLibrary::XLARGE:
        return TextLibrary::LARGE;
    case TextLibrary::LARGE:
        return TextLibrary::NORMAL;
    default:
        return TextLibrary::SMALL;
    }
}

} // namespace

ButtonData::ButtonData() {
    if (!Global::UIController) return;
    ButtonInactiveAndDefaultPicName = Global::UIController->genericButton;
    ButtonActivePicName = Global::UIController->genericActiveButton;
}

void ButtonData::setRGB_Hex(int colour) {
    RGB_Red = colour >> 16 & 255;
    RGB_Green = colour >> 8 & 255;
    RGB_Blue = colour & 255;
}

void Button::build(const ButtonData& data, bool growToFit) {
    onClick = data.ButtonOnClick;
    onHover = data.ButtonOnHover;
    onLeave = data.ButtonOnLeave;
    mouseChildren = false;
    if (data.IsACircularButton)
        drawRoundBackground(data);
    else
        drawBackground(data);
    if (!data.ButtonText.empty()) drawLabel(data, growToFit);
    generateToolTip(data.toolTipData);
    enableButton();
}

void Button::drawBackground(const ButtonData& data) {
    const double width = data.ButtonSizeWidth, height = data.ButtonSizeHeight;
    const Paint paint{.fill = data.ButtonHighlightAndDefaultColor, .opacity = data.ButtonGeneralOpacity};
    if (data.hasFrame) drawRect({0, 0, width, height}, paint);
    picture = stretched(pictureNamed(data.ButtonInactiveAndDefaultPicName), width, height);
    hoverPicture = stretched(pictureNamed(data.ButtonActivePicName), width, height);
    if (!picture) {
        hoverPicture = nullptr;
        return drawRoundRect({0, 0, width, height}, 5, paint);
    }
    addChild(picture);
    if (hoverPicture) addChild(hoverPicture);
    setButtonState(INACTIVE);
}

void Button::drawRoundBackground(const ButtonData& data) {
    const double width = data.ButtonSizeWidth, height = data.ButtonSizeHeight;
    const Point middle{width / 2, height / 2};
    if (data.hasFrame)
        drawCircle(middle, width / 2,
                   {.fill = data.ButtonHighlightAndDefaultColor, .opacity = data.ButtonGeneralOpacity});
    if (data.ButtonServerImage) {
        constexpr double SMALLER = 2.1;
        addInDisc(*this, stretched(data.ButtonServerImage, 2 * width / SMALLER, 2 * width / SMALLER), middle,
                  width / SMALLER);
    }
    picture = stretched(pictureNamed(data.ButtonInactiveAndDefaultPicName), width, height);
    if (!picture)
        return drawCircle(
            middle, width / 2,
            {.fill = data.ButtonHighlightAndDefaultColor, .opacity = data.ButtonGeneralOpacity});
    hoverPicture = stretched(pictureNamed(data.ButtonActivePicName), width, height);
    for (const auto& each : {picture, hoverPicture})
        if (each) addInDisc(*this, each, middle, width / 2);
    setButtonState(INACTIVE);
}

void Button::drawLabel(const ButtonData& data, bool growToFit) {
    auto fontOf = [&](unsigned size) {
        return TextLibrary::request(data.ButtonTextFontName, size, data.RGB_Red, data.RGB_Green,
                                    data.RGB_Blue, data.RGB_Alpha);
    };
    const double width = data.ButtonSizeWidth;
    unsigned size = data.ButtonTextSize;
    if (TextLibrary::returnStringWidthInPixels(fontOf(size), data.ButtonText) > width)
        size = oneSizeSmaller(size);
    if (data.conversationMode) size = readingSize();
    auto label = make<Display>();
    fontOf(size)->printWithWrap(label, data.ButtonText, 0, 0, 0.95 * width);

    double height = data.ButtonSizeHeight;
    const Rect text = label->measured();
    if (growToFit && text.height > height - 15) {
        height = text.height + 15;
        setHeight(height);
        // `setHeight` has stretched everything in the button. Undo this for the button's text, or its letters
        // would be distorted.
        label->setScale(1, 1 / scaleY());
    }
    if (data.buttonShadow)
        label->setShadows(
            {{.distance = 1, .angle = 90, .opacity = 0.8, .blurX = 0, .blurY = 2, .strength = 2}});
    const Text& place = data.ButtonTextPositionOnButton;
    double top = place == "bottom"   ? height - text.height
                 : place == "middle" ? (height - text.height) / 2
                 : place == "top"    ? 5
                                     : 0;
    label->moveTo((width - text.width) / 2, top / scaleY());
    if (data.hasFrame)
        label->drawRoundRect({-3, -3, text.width + 3, text.height + 3}, 5,
                             {.fill = data.ButtonHighlightAndDefaultColor, .opacity = 0.95});
    addChild(label);
}

void Button::setButtonState(unsigned state) {
    if (!hoverPicture) return;
    picture->setVisible(state == INACTIVE);
    hoverPicture->setVisible(state == ACTIVE);
}

void Button::disableButton() {
    setOpacity(0.5);
    // Remove the tooltip here, because a disabled button doesn't notice when the pointer leaves.
    toolTip->removeFromParent();
    if (onClick) off("click", onClick);
    for (const char* type : {"enter", "point", "hold"}) off(type, {this, &Button::entered});
    off("leave", {this, &Button::left});
}

void Button::enableButton() {
    setOpacity(1);
    // Register `onClick` itself, not a method of this button that calls `onClick`. Otherwise the second of
    // two quick clicks could get lost.
    //
    // The stage accepts the second click only if it calls the same function of the same object as the first.
    // If the first click has redrawn the screen, the second click hits a new button. The new button usually
    // has the same `onClick` as the old one. But a method of the new button would belong to another object.
    if (onClick) on("click", onClick);
    for (const char* type : {"enter", "point"}) on(type, {this, &Button::entered});
    on("leave", {this, &Button::left});
}

void Button::generateToolTip(const ToolTipData& data) {
    toolTip = make<ToolTip>(data, *this);
    toolTip->name = TOOLTIP;
    toolTip->mouseEnabled = toolTip->mouseChildren = false;
}

void Button::entered(PointerEvent& event) {
    const auto& settings = Global::currentUserSettings;
    const bool hasTip = toolTip->width() > 0 && (!settings || settings->ShowToolTips == 1);
    if (event.type == Fingertip::hoverEvent() && hasTip) {
        Point place = toStage(toolTip->place);
        toolTip->moveTo(place.x, place.y);
        const Rect box = toolTip->measuredInParent();
        toolTip->moveTo(place.x + shiftIntoView(Global::stage->stageWidth, box.x, box.width),
                        place.y + shiftIntoView(Global::stage->stageHeight, box.y, box.height));
        Global::stage->addChild(toolTip);
    }
    if (event.type != "enter") return;
    // A finger that rests on the button shows its tip, and then doesn't click. If there is no tip, or if the
    // player has switched the tips off, a slow press must click like a quick one.
    const Callback showTip(this, &Button::entered);
    hasTip ? on("hold", showTip) : off("hold", showTip);
    if (onHover) return onHover(event);
    setButtonState(ACTIVE);
    CursorControl::changeCursorType("button");
}

void Button::left(PointerEvent& event) {
    Global::stage->removeChildNamed(TOOLTIP);
    if (onLeave) return onLeave(event);
    setButtonState(INACTIVE);
    CursorControl::changeCursorType("default");
}

void Button::setEnterDefault(const Ref<Display>& window, const Callback& handler) {
    std::erase_if(enterDefaults, [&](const auto& each) {
        return !each.window || each.window->hasLeft() || each.window == window.get();
    });
    enterDefaults.push_back({window, handler});
    Global::stage->off("keyDown", {&keyDownHandler, latestDefaultNumber});
    Global::stage->on("keyDown", {&keyDownHandler, ++latestDefaultNumber});
}

// If the pressed key is Enter, runs the open window's handler, which `setEnterDefault` has set.
//
// `latestDefaultNumber` counts the calls of `setEnterDefault`, and `number` is this count from before the key
// was pressed. If the count is higher now, the same key press has just opened a new window. This function
// then does nothing, because one press of Enter must not open a window and also answer it.
void Button::keyDownHandler(int number, KeyEvent& event) {
    if (event.keyCode != Key::ENTER || number != latestDefaultNumber || isEnterHeld) return;
    const auto inReach =
        std::ranges::find_if(enterDefaults.rbegin(), enterDefaults.rend(), [](const auto& each) {
            return each.window && Global::stage->hasKeys(*each.window);
        });
    if (inReach == enterDefaults.rend()) return;
    isEnterHeld = true;
    Global::stage->on("keyUp", {&keyReleased});
    Callback(inReach->handler)();
}
