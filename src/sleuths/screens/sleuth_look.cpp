/*
 * Builds the pieces that the sleuth screens share: picture boxes, framed plates, buttons and a
 * message window. Both button functions take their data from StoreLook::button() and pass it
 * through named(), which adds the text size, the tool tip and a name. Pictures arrive later than
 * their boxes, so a box has its final size from the start.
 */
#include "sleuths/screens/sleuth_look.h"

#include "core/async_asset_loader.h"

using namespace PlayLook;

namespace {

Ref<Button> named(ButtonData data, unsigned textSize, const Text& toolTip) {
    data.ButtonTextSize = textSize;
    data.toolTipData.ToolTipText = toolTip;
    data.toolTipData.ToolTipPosition = ToolTipData::TOP;
    auto button = make<Button>(data);
    // The label is also the name, so a button can be found by its word or sign.
    button->name = data.ButtonText;
    return button;
}

void fill(Display* box, const Ref<LoadedPicture>& picture) {
    // The picture is stretched to the box in both directions, whatever its own proportions are.
    picture->setSize(box->measured().width, box->measured().height);
    box->addChild(picture);
}

} // namespace

Ref<Display> SleuthLook::filledWith(const Text& path, double width, double height) {
    auto box = make<Display>();
    // This invisible rectangle gives the box its size. fill() measures it when the picture
    // arrives, and would have nothing to go by without it.
    box->drawRect({0, 0, width, height}, {.fill = 0, .opacity = 0});
    AsyncAssetLoader::fastLoadAsset(path, width, height, {&fill, box});
    return box;
}

Ref<Display> SleuthLook::plate(double width, double height, double line) {
    auto display = make<Display>();
    const Rect box{0, 0, width, height};
    display->drawRect(box, {.fill = HeaderButton::barButtonColor});
    // Half of a line lies outside the rectangle it follows. With a line of 4, the rectangle
    // shrinks by 2 on each side, so the rim ends exactly at the plate's edge.
    display->drawRect(box.grown(-line / 2), {.line = RIM, .lineWidth = line});
    return display;
}

Ref<Button> SleuthLook::wordButton(const TextID& label, double width, double height, const Call& onClick,
                                   const Text& toolTip) {
    return named(StoreLook::button(TextIDs::getText(label), width, height, HeaderButton::buttonSubUIInactive,
                                   HeaderButton::buttonSubUIActive, onClick),
                 height < 24 ? TextLibrary::SMALL : TextLibrary::NORMAL, toolTip);
}

Ref<Button> SleuthLook::signButton(const Text& sign, double side, const Call& onClick, const Text& toolTip) {
    return named(StoreLook::button(sign, side, side, HeaderButton::buttonGraphicPagePlayInactive,
                                   HeaderButton::buttonGraphicPageActive, onClick),
                 side < 32 ? TextLibrary::SMALL : TextLibrary::LARGE, toolTip);
}

void SleuthLook::createMessageBox(Display& screen, double width, double height, const Text& text) {
    constexpr double MARGIN = 10, BUTTON_HEIGHT = 34;
    auto overlay = put(screen, dimLayer(width, height, 0.5), 0, 0);
    overlay->name = "overlay";
    const double boxWidth = std::round(0.4 * width);
    auto words = printedWithLinks(text, white(TextLibrary::NORMAL, 220), boxWidth - 2 * MARGIN);
    // The window grows with long texts. On a screen 600 high, the least height is 120; words 80
    // high need 80 + 34 + 50 = 164, so the window is 164 high.
    const double boxHeight = std::round(std::max(0.2 * height, words->height() + BUTTON_HEIGHT + 5 * MARGIN));
    auto box = make<Display>();
    StoreLook::drawWindow(box, boxWidth, boxHeight);
    putInMiddle(*box, words, {0, 0, boxWidth, boxHeight - BUTTON_HEIGHT - MARGIN});
    putInMiddle(*box,
                wordButton(TextIDs::OK, 0.2 * boxWidth, BUTTON_HEIGHT, {overlay, &Display::removeFromParent}),
                {0, boxHeight - BUTTON_HEIGHT - MARGIN, boxWidth, 0});
    // The window is a child of the overlay, so the button closes both when it removes the overlay.
    putInMiddle(*overlay, box, {0, 0, width, height});
}
