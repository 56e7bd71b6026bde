#include "ui/services/message_box.h"

#include "core/async_asset_loader.h"
#include "core/global.h"
#include "platform/fingertip.h"
#include "platform/shadow.h"
#include "platform/system.h"
#include "text/common_texts.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/header_button.h"
#include "ui/controls/main_border_display_dynamic.h"
#include "ui/controls/scrollbar.h"
#include "ui/controls/store_ui.h"
#include "ui/controls/texts.h"

namespace {

constexpr double MIN_MENU_HEIGHT = 80;
constexpr double DEFAULT_BUTTON_WIDTH = 120, DEFAULT_BUTTON_HEIGHT = 40;
constexpr size_t MOST_BUTTONS = 4;
constexpr double PADDING = 10, COPY_MARGIN = 2;
constexpr double MAX_IMAGE_PERCENT = 0.33;

void replaceImage(const Ref<Display>& holder, const Ref<Picture>& picture) {
    picture->setSize(holder->measured().width, holder->measured().height);
    holder->removeChildren();
    holder->addChild(picture);
}

ButtonData okButton() {
    ButtonData data;
    data.ButtonText = TextIDs::getText(TextIDs::OK);
    data.ButtonSizeWidth = DEFAULT_BUTTON_WIDTH;
    data.ButtonSizeHeight = DEFAULT_BUTTON_HEIGHT;
    data.ButtonOnClick = {&ManageMessageBox::removeMessageBoxFromStage};
    return data;
}

} // namespace

void MessageBox::build(const Text& newTitle, const Text& newMessage, const MessageBoxOptions& newOptions) {
    title = newTitle;
    message = newMessage;
    options = newOptions;
    onClose = options.onClose;
    trapsFocus = true;
    const double stageWidth = Global::stage->stageWidth, stageHeight = Global::stage->stageHeight;
    width = options.width > 0 ? options.width : 0.6 * stageWidth;
    height = std::max(options.height > 0 ? options.height : 0.5 * stageHeight, MIN_MENU_HEIGHT);
    const bool hasButtonRow = !options.isMarket || !options.buttons.empty();
    // In the store's look, there is always an "X", so a single button beside it already makes a question.
    const bool isQuestion = options.buttons.size() > (options.isMarket ? 0 : 1);
    if (!isQuestion && !options.hasTextField) on("click", {this, &MessageBox::clickedBeside});
    if (options.buttons.empty()) {
        options.buttons = {okButton()};
        options.runOnEnter = 0;
    }
    for (ButtonData& button : options.buttons)
        button.ButtonSizeHeight = Fingertip::widened(button.ButtonSizeHeight);
    growForMessage(hasButtonRow ? options.buttons.front().ButtonSizeHeight : 0);

    drawBox();
    resize();
    inset = line + PADDING;
    if (hasButtonRow) drawButtons();
    drawTitle();
    if (options.hasClipBoardButton) addCopyButton();
    leftWidth = addSidePicture(options.leftImage, options.leftImagePath, false);
    rightWidth = addSidePicture(options.rightImage, options.rightImagePath, true);
    if (options.hasTextField) addTextField();
    if (!message.empty()) drawMessage();
    if (!options.isMarket && leftWidth + rightWidth == 0) centreMessage(TextLibrary::LARGE);
}

// Makes the box higher if the message is long, up to 95 % of the stage's height. Does nothing if the box has
// a text field, or a picture beside the message.
void MessageBox::growForMessage(double buttonHeight) {
    constexpr double AROUND = 100; // for the title, the frame and the space around the message
    if (options.hasTextField || options.leftImage || options.rightImage || !options.leftImagePath.empty() ||
        !options.rightImagePath.empty())
        return;
    const auto font = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::NORMAL, 255, 255, 255);
    const double room = width - Scrollbar::SCROLLBAR_WIDTH - 4 * PADDING;
    const double needed =
        font->getTextBoundaries(font->wrapText(message, room)).height + buttonHeight + AROUND;
    height = std::max(height, std::min(needed, 0.95 * Global::stage->stageHeight));
}

void MessageBox::drawBox() {
    box = make<Display>();
    if (options.background)
        box->addChild(Layout::stretched(options.background, width, height));
    else if (options.isMarket)
        StoreUI::drawWindow(box, width, height);
    else
        box->drawRect({0, 0, width, height}, {.fill = HeaderButton::barButtonColor});
    line = 1;
    if (!options.isMarket) {
        auto frame = make<MainBorderDisplayDynamic>();
        frame->bounds(width, height);
        line = MainBorderDisplayDynamic::getLineWidth();
        box->addChild(frame);
    }
    // Draw the shadow with a separate display behind the box. If the box itself had the shadow, the shadow
    // would be drawn again whenever something in the box changes.
    auto shadow = make<Display>();
    shadow->drawRoundRect({0, 0, width, height}, StoreUI::CORNER, {.fill = 0});
    if (message.empty())
        shadow->setShadows({{.distance = 5, .angle = 45, .opacity = 0.8, .blurX = 4, .blurY = 4}});
    else
        shadow->setShadows({{.distance = 1, .angle = 90, .opacity = 0.8, .blurX = 3, .blurY = 3}});
    addChild(shadow);
    addChild(box);
}

void MessageBox::resize() {
    const double stageWidth = Global::stage->stageWidth, stageHeight = Global::stage->stageHeight;
    clearDrawing();
    drawRect({0, 0, stageWidth, stageHeight}, {.fill = 0, .opacity = 0.5});
    // Shrink a box that is larger than the stage, so that its buttons can be reached.
    const double scale = std::min({1.0, stageWidth / width, stageHeight / height});
    for (const auto& each : children()) {
        each->setScale(scale);
        each->moveTo((stageWidth - scale * width) / 2, (stageHeight - scale * height) / 2);
    }
}

void MessageBox::drawButtons() {
    size_t count = std::min(options.buttons.size(), MOST_BUTTONS);
    double section = (width - 2 * PADDING) / double(count);
    for (size_t i = 0; i < count; ++i) {
        ButtonData data = options.buttons[i];
        data.ButtonSizeWidth = std::min(data.ButtonSizeWidth, std::floor(section));
        auto button = make<Button>(data);
        if (int(i) == options.runOnEnter) enterDefault = data.ButtonOnClick;
        button->closesWindow = count == 1 || int(i) == options.cancelButton;
        button->moveTo(PADDING + (section - button->width()) / 2 + double(i) * section,
                       height - button->height() - inset);
        buttonsHeight = std::max(buttonsHeight, button->height());
        box->addChild(button);
    }
}

void MessageBox::drawTitle() {
    auto font = StoreUI::font(TextLibrary::LARGE,
                              options.isMarket ? HeaderButton::selectedButtonTextColor : 0xFFFFFF);
    const double barWidth = width - 2 * line;
    double barHeight = options.isMarket ? StoreUI::WINDOW_BAR - line : font->lineHeight() + 5;
    auto words = make<Display>();
    font->printCentered(words, title, barWidth, barHeight);
    const double beside = options.isMarket || options.hasClipBoardButton ? barHeight + 5 : PADDING;
    // A title can be very long when it describes an author's mistake. Wrap it, and make it smaller if it
    // takes more than a third of the box's height.
    if (words->width() > barWidth - 2 * beside) {
        words->removeChildren();
        const double needed =
            StoreUI::printCentredLines(words, font, title, {beside, 0, barWidth - 2 * beside, 0}) + 5;
        barHeight = std::max(barHeight, std::min(needed, height / 3));
        const double scale = std::min(1.0, barHeight / needed);
        words->setScale(scale);
        words->moveTo((1 - scale) * barWidth / 2, 2);
    }
    auto bar = make<Display>();
    if (options.isMarket)
        bar->drawRoundRect({0, 0, barWidth, barHeight},
                           Figure::Corners{StoreUI::CORNER, StoreUI::CORNER, 0, 0},
                           {.fill = HeaderButton::uiTitleBar});
    else
        bar->drawRect({0, 0, barWidth, barHeight}, {.fill = 0});
    bar->addChild(words);
    bar->moveTo(line, line);
    box->addChild(bar);
    titleBottom = line + barHeight;
    if (!options.isMarket) return;
    enterDefault = {&ManageMessageBox::removeMessageBoxFromStage};
    StoreUI::addCloseButton(*box, width, enterDefault);
}

void MessageBox::addCopyButton() {
    const double size = std::floor(std::min(titleBottom - line, 50.0) - 2 * COPY_MARGIN);
    ButtonData data;
    data.ButtonText = "";
    data.ButtonSizeWidth = data.ButtonSizeHeight = size;
    data.ButtonOnClick = {this, &MessageBox::copy};
    auto button = make<Button>(data);
    // The sign for copying: two sheets of paper, one over the other.
    auto sheets = make<Display>();
    for (double corner : {0.25, 0.4})
        sheets->drawRoundRect({corner * size, corner * size, 0.36 * size, 0.36 * size}, 1,
                              {.fill = 0xEAD9B3, .line = 0x1C1210, .lineWidth = 1.5});
    sheets->mouseEnabled = false;
    button->addChild(sheets);
    const double beside = options.isMarket ? HeaderButton::pageButtonSize + PADDING : 0;
    button->moveTo(width - line - size - COPY_MARGIN - beside, line + COPY_MARGIN);
    box->addChild(button);
}

void MessageBox::copy() { System::setClipboardText(title + ":" + message); }

// Does what the box's only button does, if the click hit the dark layer. Ignores the click if the box has
// only just appeared, because the player can't have read the message yet.
void MessageBox::clickedBeside(Event& event) {
    if (event.target != this) return;
    Stage::isUnread(*this) ? stage->forgetClick() : options.buttons.front().ButtonOnClick(event);
}

// Returns the height between the title and the buttons, without the gaps above and below.
double MessageBox::contentHeight() const {
    double bottom = inset + (buttonsHeight > 0 ? buttonsHeight + PADDING : 0);
    return std::max(0.0, height - titleBottom - PADDING - bottom);
}

// Adds a picture beside the message, and returns the width that the message loses to the picture. Returns 0
// if there is no picture.
double MessageBox::addSidePicture(const Ref<Bitmap>& bitmap, const Text& path, bool isRight) {
    if (!bitmap && path.empty()) return 0;
    const Point room{MAX_IMAGE_PERCENT * width, contentHeight()};
    const double side = std::min(room.x, room.y);
    auto holder = make<Display>();
    if (bitmap)
        holder->addChild(make<Picture>(bitmap));
    else
        holder->addChild(AsyncAssetLoader::fastLoadAsset(path, side, side, {&replaceImage, holder}));
    holder->setScale(std::min(room.y / holder->height(), room.x / holder->width()));
    holder->moveTo(isRight ? width - inset - holder->width() : inset, titleBottom + PADDING);
    box->addChild(holder);
    return holder->width() + PADDING;
}

void MessageBox::addTextField() {
    const Rect place{inset + leftWidth, titleBottom + PADDING, contentWidth(), contentHeight()};
    textField = make<TextField>(true);
    textField->moveTo(place.x, place.y);
    textField->resize(place.width, place.height);
    textField->setStyle({.colour = 0xFFFFFF});
    textField->drawRect({0, 0, place.width, place.height}, {.fill = 0, .opacity = 0.4, .line = 0xFFFFFF});
    hint = make<Display>();
    TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::NORMAL, 170, 170, 170)
        ->printWithWrap(hint, TextIDs::getText(TextIDs::PasteScriptHere), 0, 0, place.width);
    hint->moveTo(PADDING / 2, PADDING / 2);
    hint->mouseEnabled = false;
    textField->addChild(hint);
    textField->on("change", {this, &MessageBox::updateHint});
    textField->on("keyDown", {this, &MessageBox::keepEnter});
    showCursorOver(textField, "text");
    box->addChild(textField);
}

void MessageBox::drawMessage() {
    auto font = options.isMarket
                    ? TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL,
                                                     HeaderButton::descTextColour, HeaderButton::textOpacity)
                    : TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::NORMAL, 255, 255, 255);
    const double top = titleBottom + PADDING, view = contentHeight();
    printedMessage = make<Display>();
    const double textWidth = contentWidth() - Scrollbar::SCROLLBAR_WIDTH - PADDING;
    font->printWithWrap(printedMessage, message, 0, 0, textWidth);
    const double textHeight = printedMessage->height();
    // Give the message an invisible background, so that the player can also scroll by dragging the empty
    // space beside the text.
    printedMessage->drawRect({0, 0, textWidth, std::max(textHeight, view)}, {.fill = 0, .opacity = 0});
    printedMessage->moveTo(inset + leftWidth, top);
    box->addChild(printedMessage);
    auto scrollbar =
        make<Scrollbar>(box, printedMessage, width - Scrollbar::SCROLLBAR_WIDTH - inset - rightWidth, top,
                        textWidth, view, options.isMarket);
    scrollbar->setTotal(textHeight);
    scrollbar->followWheel(Ref<Display>(this));
}

void MessageBox::centreMessage(unsigned size) {
    constexpr int MOST_LINES = 4;
    if (!printedMessage) return;
    for (unsigned inSize : {size, unsigned(TextLibrary::NORMAL)}) {
        auto font = StoreUI::font(inSize, HeaderButton::descTextColour);
        auto lines = make<Display>();
        const double needed =
            StoreUI::printCentredLines(lines, font, message, {0.05 * width, 0, 0.9 * width, 0});
        if (needed > std::min<double>(contentHeight(), MOST_LINES * font->lineHeight())) continue;
        printedMessage->removeChildren();
        printedMessage->clearDrawing();
        lines->setY(std::round((titleBottom + height - buttonsHeight - needed) / 2));
        return box->addChild(lines);
    }
}

void MessageBox::listenForEnter() {
    if (enterDefault) Button::setEnterDefault(Ref<Display>(this), {this, &MessageBox::pressEnter});
}

void MessageBox::pressEnter() { enterDefault(); }

// Keeps Enter in the text field, where it starts a new line. Otherwise Enter would also press a button of the
// box.
void MessageBox::keepEnter(KeyEvent& event) {
    if (event.keyCode == Key::ENTER) event.stop();
}

Text MessageBox::getText() const { return textField ? textField->text() : ""; }
