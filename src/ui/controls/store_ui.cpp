/*
 * Draws the store's panels and windows and makes its buttons, inputs and texts, so that screens
 * share one look. The drawing functions paint on a display that the caller passes. The makers
 * return a new control that the caller still has to place, except `addButton` and
 * `addCloseButton`, which put it into its parent. Buttons take one path: `buttonData` fills in the
 * common settings, then `namedButton` sets the text size and tooltip and creates the button.
 */
#include "ui/controls/store_ui.h"

#include "core/global.h"
#include "ui/controls/texts.h"

namespace {

// `data` is a copy, so the caller's settings stay unchanged. The text size given here replaces the
// one from `buttonData`. The button's name is its label as displayed, so it changes with the
// words.
Ref<Button> namedButton(ButtonData data, unsigned textSize, const Text& toolTip) {
    data.ButtonTextSize = textSize;
    data.toolTipData.ToolTipText = toolTip;
    data.toolTipData.ToolTipPosition = ToolTipData::TOP;
    auto button = make<Button>(data);
    button->name = data.ButtonText;
    return button;
}

} // namespace

void StoreUI::drawPanel(const Ref<Display>& display, const Rect& box) {
    display->drawRoundRect(
        box, CORNER, {.fill = PLATE.fill, .opacity = PLATE.opacity, .line = BRASS, .lineOpacity = 0.35});
}

void StoreUI::drawTitleStrip(const Ref<Display>& display, const Rect& box) {
    display->drawRoundRect(box, Figure::Corners{CORNER, CORNER, 0, 0}, {.fill = HeaderButton::uiTitleBar});
}

void StoreUI::drawTitledPanel(const Ref<Display>& display, const Rect& box) {
    drawPanel(display, box);
    // The strip is inset by one unit so that it doesn't cover the panel's outline. Its height is
    // one less to match, so it ends exactly `TITLE_HEIGHT` below the top of the box.
    drawTitleStrip(display, {box.x + 1, box.y + 1, box.width - 2, TITLE_HEIGHT - 1});
}

void StoreUI::drawWindow(const Ref<Display>& display, double width, double height, const Text& title) {
    // The room for the close button and a margin on both sides of it. It is kept free on the left
    // too, so that the title stays in the middle of the window. With a button of 30 and a margin
    // of 10, a window 400 wide would leave 300 for the title.
    constexpr double BESIDE = HeaderButton::pageButtonSize + 2 * MARGIN;
    // Draw an opaque background first. The panel is slightly transparent, and texts of the screen below would
    // show through it.
    display->drawRoundRect({0, 0, width, height}, CORNER, {.fill = HeaderButton::barButtonColor});
    drawPanel(display, {0, 0, width, height});
    if (!title.isSet()) return;
    drawTitleStrip(display, {1, 1, width - 2, WINDOW_BAR - 1});
    printLine(display, title, {BESIDE, 0, width - 2 * BESIDE, WINDOW_BAR});
}

Ref<Button> StoreUI::addCloseButton(Display& window, double width, const Callback& onClick) {
    constexpr double SIZE = HeaderButton::pageButtonSize;
    return put(window, pageButton("X", onClick), width - SIZE - MARGIN, (WINDOW_BAR - SIZE) / 2);
}

ButtonData StoreUI::buttonData(const Text& label, double width, double height, const char* picture,
                               const char* hoverPicture, const Callback& onClick) {
    ButtonData data;
    data.ButtonText = label;
    data.ButtonTextSize = TextLibrary::SMALL;
    data.ButtonSizeWidth = width;
    data.ButtonSizeHeight = height;
    data.ButtonInactiveAndDefaultPicName = picture;
    data.ButtonActivePicName = hoverPicture;
    data.setRGB_Hex(BRASS);
    data.ButtonOnClick = onClick;
    return data;
}

Ref<Button> StoreUI::dialogButton(const Text& words, double width, double height, const Callback& onClick,
                                  const Text& toolTip) {
    // A button 23 high gets small text, one 24 high normal text.
    return namedButton(buttonData(words, width, height, HeaderButton::buttonSubUIInactive,
                                  HeaderButton::buttonSubUIActive, onClick),
                       height < 24 ? TextLibrary::SMALL : TextLibrary::NORMAL, toolTip);
}

Ref<Button> StoreUI::dialogButton(const TextID& label, double width, double height, const Callback& onClick,
                                  const Text& toolTip) {
    return dialogButton(TextIDs::getText(label), width, height, onClick, toolTip);
}

Ref<Button> StoreUI::addButton(Display& parent, const TextID& label, const Rect& box,
                               const Callback& onClick) {
    return put(parent, dialogButton(label, box.width, box.height, onClick), box.x, box.y);
}

Ref<Button> StoreUI::signButton(const Text& sign, double side, const Callback& onClick, const Text& toolTip) {
    auto button = namedButton(buttonData(sign, side, side, HeaderButton::buttonGraphicPagePlayInactive,
                                         HeaderButton::buttonGraphicPageActive, onClick),
                              side < 32 ? TextLibrary::SMALL : TextLibrary::LARGE, toolTip);
    // This depends on the sign alone, so every button made here with exactly "X" is marked,
    // including those from `pageButton` and `addCloseButton`.
    button->closesWindow = sign == "X";
    return button;
}

Ref<Button> StoreUI::pageButton(const Text& sign, const Callback& onClick) {
    return signButton(sign, HeaderButton::pageButtonSize, onClick);
}

Ref<Input> StoreUI::inputIn(const Rect& box, int longest, const Text& placeholder, unsigned mode) {
    return make<Input>(mode, box.x, box.y, box.width, box.height, longest, nullptr, Input::BLUE, placeholder);
}

Ref<CheckBox> StoreUI::checkBox(const TextID& label, double x, double y, int state,
                                std::optional<double> labelWidth) {
    constexpr double SIZE = 25;
    auto box = make<CheckBox>(TextIDs::getText(label), x, y, SIZE, SIZE, state, Text(), "White", labelWidth);
    // Unlike a button, the box takes its name from `label` itself, not from the words looked up
    // for it.
    box->name = label;
    return box;
}

Ref<Display> StoreUI::frame(double width, double height) {
    auto frame = make<Display>(), shape = make<Display>();
    for (const auto& each : {frame, shape}) each->drawRoundRect({0, 0, width, height}, CORNER, {.fill = 0});
    frame->addChild(shape);
    // The mask cuts whatever is added to the frame to the rounded shape. The shape is itself a
    // child of the frame, so `removeChildren` on the frame would take it out as well.
    frame->setMask(shape);
    return frame;
}

Rect StoreUI::printLine(const Ref<Display>& display, const Text& text, const Rect& box, int colour) {
    auto large = font(TextLibrary::LARGE, colour);
    // Shorten first, because the centring below needs the size of the text that is really printed.
    // In a box at x = 10 with a width of 200, a text 120 wide starts at 10 + 80 / 2 = 50. The
    // height isn't limited: a text taller than the box sticks out equally above and below.
    const Text shown = shortened(text, large, box.width);
    Rect place = large->getTextBoundaries(shown);
    place.x = box.x + (box.width - place.width) / 2;
    place.y = box.y + (box.height - place.height) / 2;
    large->print(display, shown, place.x, place.y);
    return place;
}

void StoreUI::printNotice(const Ref<Display>& display, const Text& text, const Rect& box) {
    auto pale = font(TextLibrary::NORMAL, HeaderButton::descTextColour, HeaderButton::textOpacity);
    printCentredLines(display, pale, text,
                      {box.x + MARGIN, std::round(box.y + (box.height - pale->lineHeight()) / 2),
                       box.width - 2 * MARGIN, 0});
}

Ref<Display> StoreUI::waitLayer() {
    // The layer takes the size that the stage has at this moment. The caller must add it to the
    // screen and remove it again.
    const double width = Global::stage->stageWidth, height = Global::stage->stageHeight;
    auto layer = dimLayer(width, height, 0.8);
    layer->name = "pleaseWait";
    font(TextLibrary::XLARGE, 0xFFFFFF)
        ->printCentered(layer, TextIDs::getText(TextIDs::PleaseWait), width, height);
    return layer;
}
