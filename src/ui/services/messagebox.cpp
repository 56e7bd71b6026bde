/*
 * Builds a modal window: a dark layer over the stage and, in its middle, a box with a title bar
 * and, as the options ask, buttons, a copy button, a text field and a scrolling message. build()
 * fixes the size and then calls the drawing methods in a set order, because they pass measurements
 * on through fields. drawButtons() sets buttonsHeight and drawTitle() sets titleBottom, and the
 * text field and the message fill the space between the two. With isMarket set, an "X" in the
 * title bar takes the place of the row of buttons.
 */
#include "ui/services/messagebox.h"

#include "core/global.h"
#include "platform/shadow.h"
#include "platform/system.h"
#include "text/textids.h"
#include "ui/controls/cursorcontrol.h"
#include "ui/controls/headerbutton.h"
#include "ui/controls/mainborderdisplaydynamic.h"
#include "ui/controls/scrollbar.h"

namespace {

constexpr double MIN_MENU_HEIGHT = 80;
constexpr double DEFAULT_BUTTON_WIDTH = 120, DEFAULT_BUTTON_HEIGHT = 40;
constexpr size_t MOST_BUTTONS = 4;

// Used when the caller gives no buttons. Its click goes to ManageMessageBox rather than to this
// box, because the manager also has to show the next waiting box.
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
    const double stageWidth = Global::stage->stageWidth, stageHeight = Global::stage->stageHeight;
    width = options.width > 0 ? options.width : 0.6 * stageWidth;
    // The minimum limits a requested height as well as the default. On a stage of 1000 by 600 the
    // default is 600 by 300, while a requested height of 50 becomes 80.
    height = std::max(options.height > 0 ? options.height : 0.5 * stageHeight, MIN_MENU_HEIGHT);
    padding = options.isMarket ? 5 : 10;
    // After this the list has at least one entry, so drawButtons() can't divide by a count of
    // zero. The caller's runOnEnter is replaced too, since 0 is now the only valid index.
    if (options.buttons.empty()) {
        options.buttons = {okButton()};
        options.runOnEnter = 0;
    }

    // Drawn on the MessageBox itself, so that the layer lies under the shadow and the box, which
    // are its children.
    drawRect({0, 0, stageWidth, stageHeight}, {.fill = 0, .opacity = options.isMarket ? 0.25 : 0.5});
    drawBox();
    box->moveTo((stageWidth - width) / 2, (stageHeight - height) / 2);
    // Has to run before the text field and the message are laid out, as both subtract
    // buttonsHeight. Without a row of buttons it stays 0, and they get that space as well.
    if (!options.isMarket) drawButtons();
    drawTitle();
    if (options.hasClipBoardButton) addCopyButton();
    if (options.hasTextField) addTextField();
    if (!message.empty()) drawMessage();
}

void MessageBox::drawBox() {
    box = make<Display>();
    constexpr Figure::Corners CORNERS{2.5, 2.5, 2.5, 2.5};
    if (options.isMarket) {
        box->drawRoundRect({0, 0, width, height}, CORNERS,
                           {.fill = HeaderButton::barButtonColor, .opacity = HeaderButton::uiOpacity}, 2);
    } else {
        box->drawRoundRect({0, 0, width, height}, CORNERS,
                           {.fill = 0x333333, .line = 0x999999, .lineOpacity = 0.7}, 2);
        auto frame = make<MainBorderDisplayDynamic>();
        frame->bounds(width, height);
        box->addChild(frame);
    }
    // Behind the box alone: its content changes more often than its outline.
    auto shadow = make<Display>();
    shadow->drawRoundRect({0, 0, width, height}, CORNERS, {.fill = 0}, 2);
    shadow->setShadows({{.distance = 5, .angle = 45, .opacity = 0.8, .blurX = 4, .blurY = 4}});
    // The shadow is a sibling of the box, so it needs the same offset that build() gives to the
    // box. If one of them moves, the other must follow.
    shadow->moveTo((Global::stage->stageWidth - width) / 2, (Global::stage->stageHeight - height) / 2);
    addChild(shadow);
    addChild(box);
}

void MessageBox::drawButtons() {
    size_t count = std::min(options.buttons.size(), MOST_BUTTONS);
    // Each button is centred in an equal section of the row. In a box 600 wide with a padding of
    // 10, two buttons get sections of 290, so buttons that are 120 wide start at 95 and 385.
    // Entries after the fourth are not shown.
    double section = (width - 2 * padding) / double(count);
    for (size_t i = 0; i < count; ++i) {
        ButtonData data = options.buttons[i];
        data.ButtonSizeWidth = std::min(data.ButtonSizeWidth, std::floor(section));
        auto button = make<Button>(data);
        // Only remembers the action; armEnter() puts it into force. If runOnEnter is -1, no index
        // matches and enterDefault stays empty.
        if (int(i) == options.runOnEnter) enterDefault = data.ButtonOnClick;
        button->moveTo(padding + (section - button->width()) / 2 + double(i) * section,
                       height - button->height() - padding);
        buttonsHeight = std::max(buttonsHeight, button->height());
        box->addChild(button);
    }
}

void MessageBox::drawTitle() {
    const double line = options.isMarket ? 0 : MainBorderDisplayDynamic::getLineWidth();
    auto font =
        options.isMarket
            ? TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::LARGE,
                                             HeaderButton::selectedButtonTextColor, HeaderButton::textOpacity)
            : TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::LARGE, 255, 255, 255);
    const double barWidth = width - 2 * line;
    // In the store's look, the bar is just high enough for the "X" with the padding above and
    // below it.
    const double barHeight =
        options.isMarket ? HeaderButton::pageButtonSize + 2 * padding : font->lineHeight() + 5;
    auto bar = make<Display>();
    if (options.isMarket)
        bar->drawRect({0, 0, barWidth, barHeight},
                      {.fill = HeaderButton::uiTitleBar, .opacity = HeaderButton::uiOpacity});
    else
        bar->drawRect({0, 0, barWidth, barHeight}, {.fill = 0});
    font->printCentered(bar, title, barWidth, barHeight);
    bar->moveTo(line, line);
    box->addChild(bar);
    // Counted from the top edge of the box, so it includes the frame's line. What is drawn later
    // takes its position from this value.
    titleBottom = line + barHeight;
    if (options.isMarket) addCloseButton(barWidth);
}

void MessageBox::addCloseButton(double barWidth) {
    ButtonData data;
    data.ButtonText = "X";
    data.ButtonSizeWidth = data.ButtonSizeHeight = HeaderButton::pageButtonSize;
    data.setRGB_Hex(HeaderButton::buttonTextColor);
    data.ButtonInactiveAndDefaultPicName = HeaderButton::buttonGraphicPagePlayInactive;
    data.ButtonActivePicName = HeaderButton::buttonGraphicPageActive;
    data.ButtonOnClick = {&ManageMessageBox::removeMessageBoxFromStage};
    auto button = make<Button>(data);
    button->moveTo(barWidth - HeaderButton::pageButtonSize - padding, padding);
    box->addChild(button);
}

void MessageBox::addCopyButton() {
    ButtonData data;
    data.ButtonText = "";
    data.ButtonSizeWidth = data.ButtonSizeHeight = std::floor(titleBottom);
    data.ButtonOnClick = {this, &MessageBox::copy};
    auto button = make<Button>(data);
    // Leaves room for the "X" and its padding, so that the two buttons lie side by side.
    double beside = options.isMarket ? HeaderButton::pageButtonSize + padding : 0;
    button->moveTo(width - titleBottom - beside, 0);
    box->addChild(button);
}

void MessageBox::copy() { System::setClipboardText(title + ":" + message); }

void MessageBox::addTextField() {
    // Leaves one padding below the title and two above the buttons. With a height of 300, a
    // titleBottom of 40, buttons 40 high and a padding of 10, the field reaches from 50 to 230,
    // and the buttons start at 250.
    const Rect place{padding, titleBottom + padding, width - 2 * padding,
                     height - titleBottom - buttonsHeight - 4 * padding};
    textField = make<TextField>(true);
    textField->moveTo(place.x, place.y);
    textField->resize(place.width, place.height);
    textField->setStyle({.colour = 0xFFFFFF});
    textField->drawRect({0, 0, place.width, place.height}, {.fill = 0, .opacity = 0.4, .line = 0xFFFFFF});
    textField->setText("PASTE Script Code here");
    textField->on("enter", {&CursorControl::changeCursorType, "text"});
    textField->on("leave", {&CursorControl::changeCursorType, "default"});
    box->addChild(textField);
}

void MessageBox::drawMessage() {
    auto font = options.isMarket
                    ? TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL,
                                                     HeaderButton::descTextColour, HeaderButton::textOpacity)
                    : TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::NORMAL, 255, 255, 255);
    const double top = titleBottom + padding, view = height - top - buttonsHeight - 2 * padding;
    auto printed = make<Display>();
    // The text ends where the scrollbar begins, so long lines don't run under it.
    const double textWidth = width - 2 * padding - Scrollbar::SCROLLBAR_WIDTH;
    font->printWithWrap(printed, message, 0, 0, textWidth);
    // Must be read before the transparent rectangle is drawn, which can stretch the display to the
    // height of the view. The scrollbar needs the height of the text alone.
    const double textHeight = printed->height();
    // The whole of it can be dragged, also between the letters.
    printed->drawRect({0, 0, textWidth, std::max(textHeight, view)}, {.fill = 0, .opacity = 0});
    printed->moveTo(padding, top);
    box->addChild(printed);
    auto scrollbar = make<Scrollbar>(box, printed, width - Scrollbar::SCROLLBAR_WIDTH - padding, top,
                                     textWidth, view, options.isMarket);
    scrollbar->setTotal(textHeight);
    scrollbar->followWheel(Ref<Display>(this));
}

// Kept apart from build(), so that a box can be built without changing what Enter does. Does
// nothing if no button was chosen for Enter.
void MessageBox::armEnter() {
    if (enterDefault) Button::setEnterDefault(enterDefault);
}

Text MessageBox::getText() const { return textField ? textField->text() : ""; }
