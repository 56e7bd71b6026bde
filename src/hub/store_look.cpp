/*
 * Draws the parts that the store's screens and windows share: plates, title bars, buttons, clipped
 * frames and fitted text. The functions keep no state. They draw on the display they are given, or
 * return a new one for the caller to place. The larger ones build on the smaller: windows and
 * titled panels start from `drawPanel`, and both kinds of button start from `button`.
 */
#include "hub/store_look.h"

#include "core/global.h"
#include "text/text_ids.h"

namespace {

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
    // The strip stays 1 inside the panel, so that the panel's outline remains visible around it.
    // Its lower corners are square, to meet the content in a straight edge.
    display->drawRoundRect({box.x + 1, box.y + 1, box.width - 2, TITLE_HEIGHT - 1},
                           Figure::Corners{CORNER, CORNER, 0, 0}, {.fill = HeaderButton::uiTitleBar});
}

void StoreLook::drawWindow(const Ref<Display>& display, double width, double height, const Text& title) {
    // The room for the X from `addX`, with a margin on either side of it. It is kept free on the
    // left too, so that the title stays in the middle.
    constexpr double BESIDE = HeaderButton::pageButtonSize + 2 * MARGIN;
    // The plate is slightly clear, and the words of the screen below would shine through.
    display->drawRoundRect({0, 0, width, height}, CORNER, {.fill = HeaderButton::barButtonColor});
    drawPanel(display, {0, 0, width, height});
    if (!title.isSet()) return;
    display->drawRoundRect({1, 1, width - 2, WINDOW_BAR - 1}, Figure::Corners{CORNER, CORNER, 0, 0},
                           {.fill = HeaderButton::uiTitleBar});
    printLine(display, title, {BESIDE, 0, width - 2 * BESIDE, WINDOW_BAR});
}

Ref<Button> StoreLook::addX(Display& window, double width, const Call& onClick) {
    constexpr double SIZE = HeaderButton::pageButtonSize;
    auto x = pageButton("X", onClick);
    x->moveTo(width - SIZE - MARGIN, (WINDOW_BAR - SIZE) / 2);
    window.addChild(x);
    return x;
}

// Returns only the data, so that a caller can still change it before the button is made.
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

Ref<Button> StoreLook::dialogButton(const Text& label, double width, double height, const Call& onClick) {
    auto data = button(label, width, height, HeaderButton::buttonSubUIInactive,
                       HeaderButton::buttonSubUIActive, onClick);
    // Change the size before `make`, which builds the button from this data.
    data.ButtonTextSize = TextLibrary::NORMAL;
    auto made = make<Button>(data);
    made->name = label;
    return made;
}

Ref<Button> StoreLook::pageButton(const Text& label, const Call& onClick) {
    constexpr double SIZE = HeaderButton::pageButtonSize;
    auto made = make<Button>(button(label, SIZE, SIZE, HeaderButton::buttonGraphicPagePlayInactive,
                                    HeaderButton::buttonGraphicPageActive, onClick));
    made->name = label;
    return made;
}

// Two equal shapes are needed: `frame` shows the black ground, and `shape` cuts off whatever is
// added to it. As a child of the frame, the mask moves along with it.
Ref<Display> StoreLook::frame(double width, double height) {
    auto frame = make<Display>(), shape = make<Display>();
    for (const auto& each : {frame, shape}) each->drawRoundRect({0, 0, width, height}, CORNER, {.fill = 0});
    frame->addChild(shape);
    frame->setMask(shape);
    return frame;
}

// Cuts between whole characters, so that no character of several bytes is split. If not even the
// dots fit, the result is still "...".
Text StoreLook::shortened(const Text& text, const Ref<TextFont>& textFont, double width) {
    std::string line = text.str();
    std::replace(line.begin(), line.end(), '\n', ' '); // of words that were pasted into a search
    if (textFont->getTextBoundaries(line).width <= width) return line;
    double room = width - textFont->getTextBoundaries("...").width;
    size_t end = 0;
    // `end` stays one character behind `next`, so the character that no longer fits is left out.
    // With a width of 100, dots 10 wide and characters 20 wide, 90 remain: four characters fit,
    // and the fifth brings `room` to -10.
    for (size_t next = 0; next < line.size(); end = next)
        if ((room -= textFont->charWidth(nextCharacter(line, next))) < 0) break;
    return line.substr(0, end) + "...";
}

// Returns the place of the printed words, not the box, so that a caller can put something right
// beside them.
Rect StoreLook::printLine(const Ref<Display>& display, const Text& text, const Rect& box, int colour) {
    auto large = font(TextLibrary::LARGE, colour);
    const Text shown = shortened(text, large, box.width);
    Rect place = large->getTextBoundaries(shown);
    place.x = box.x + (box.width - place.width) / 2;
    place.y = box.y + (box.height - place.height) / 2;
    large->print(display, shown, place.x, place.y);
    return place;
}

// Returns the height of the printed lines, so that the caller can go on below them. The box's
// height is not read: the text takes as many lines as it needs.
double StoreLook::printCentredLines(const Ref<Display>& display, const Ref<TextFont>& font, const Text& text,
                                    const Rect& box) {
    double y = box.y;
    for (const Text& line : split(font->wrapText(text, box.width), '\n')) {
        font->print(display, line, box.x + std::round((box.width - font->getTextBoundaries(line).width) / 2),
                    y);
        y += font->lineHeight();
    }
    return y - box.y;
}

// The height of a single line sets the start, so one line stands in the middle of the box, and
// further lines follow below it.
void StoreLook::printNotice(const Ref<Display>& display, const Text& text, const Rect& box) {
    auto pale = TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL,
                                               HeaderButton::descTextColour, HeaderButton::textOpacity);
    printCentredLines(display, pale, text,
                      {box.x + MARGIN, std::round(box.y + (box.height - pale->lineHeight()) / 2),
                       box.width - 2 * MARGIN, 0});
}

// Takes the size that the stage has now. The caller adds the layer, and can find it again by its
// name.
Ref<Display> StoreLook::waitLayer() {
    const double width = Global::stage->stageWidth, height = Global::stage->stageHeight;
    auto layer = make<Display>();
    layer->name = "pleaseWait";
    layer->drawRect({0, 0, width, height}, {.fill = 0, .opacity = 0.8});
    font(TextLibrary::XLARGE, 0xFFFFFF)
        ->printCentered(layer, TextIDs::getText(TextIDs::PleaseWait), width, height);
    return layer;
}
