// The look of the screens outside a play: the store's colours, panels, buttons, inputs and check boxes. A
// story's theme can change only the check boxes.
//
//     using namespace StoreUI;
//     drawWindow(panel, 400, 300, title);
//     addCloseButton(*panel, 400, {this, &MyWindow::close});
//     addButton(*panel, TextIDs::Okay, {140, 250, 120, 36}, {this, &MyWindow::confirmed});
#pragma once

#include "text/text_ids.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/header_button.h"
#include "ui/controls/input.h"
#include "ui/controls/layout.h"

namespace StoreUI {

using namespace Layout;
using Layout::font;

constexpr double MARGIN = 8, CORNER = 6, TITLE_HEIGHT = 34, NAME_HEIGHT = 30, WINDOW_BAR = 40;

constexpr int BRASS = HeaderButton::buttonTextColor, GOLD = HeaderButton::selectedButtonTextColor;
constexpr int BACKDROP = 0x0A0405; // the background of a whole screen, such as the hub

// PLATE is the background of a list or a section, and ROW_PLATE that of a row on it.
constexpr Paint PLATE{.fill = HeaderButton::barButtonColor, .opacity = HeaderButton::uiOpacity};
constexpr Paint ROW_PLATE{.fill = HeaderButton::selectedBarButtonColor,
                          .opacity = HeaderButton::selectedUIOpacity};

inline Ref<TextFont> font(unsigned size) { return font(size, BRASS); }

// --- backgrounds ---

// Draws a dark panel with a thin border.
void drawPanel(const Ref<Display>& display, const Rect& box);
// `drawTitleStrip` draws a strip for a title, with round corners at the top. `drawTitledPanel` draws a panel
// with such a strip. Neither function prints the title.
void drawTitleStrip(const Ref<Display>& display, const Rect& box);
void drawTitledPanel(const Ref<Display>& display, const Rect& box);

// Draws the background of a window, from the display's top-left corner on. If `title` is set, the window also
// gets a title bar, which is empty for the title "".
void drawWindow(const Ref<Display>& display, double width, double height, const Text& title = {});
// Adds a button with an "X" at the right end of a window's title bar. The button's name is "X" too.
Ref<Button> addCloseButton(Display& window, double width, const Callback& onClick);

// Returns a black box with round corners. Whatever is added to the box is cut off at its edge.
Ref<Display> frame(double width, double height);

// Returns a dark layer as large as the stage, which says "Please wait" and takes every click. Its name is
// "pleaseWait".
Ref<Display> waitLayer();

// --- controls ---

// Returns the data of a button with a small label in the store's colour. `picture` and `hoverPicture` are
// names of pictures that come with the game.
ButtonData buttonData(const Text& label, double width, double height, const char* picture,
                      const char* hoverPicture, const Callback& onClick);

// Return a dialog button with a label, which is also the button's `name`. `addButton` adds the button to
// `parent` as well, in the place and size of `box`.
Ref<Button> dialogButton(const Text& words, double width, double height, const Callback& onClick,
                         const Text& toolTip = {});
Ref<Button> dialogButton(const TextID& label, double width, double height, const Callback& onClick,
                         const Text& toolTip = {});
Ref<Button> addButton(Display& parent, const TextID& label, const Rect& box, const Callback& onClick);
// Return a square button with a sign such as "X" or "<", which is also the button's `name`. `side` is its
// width and height. For `pageButton`, these are always `HeaderButton::pageButtonSize`.
Ref<Button> signButton(const Text& sign, double side, const Callback& onClick, const Text& toolTip = {});
Ref<Button> pageButton(const Text& sign, const Callback& onClick);

// Returns a text input in the place and size of `box`. `longest` is the largest number of characters that can
// be typed on a desktop. Pasted texts and phones have no limit. `placeholder` is shown while the input
// is empty.
Ref<Input> inputIn(const Rect& box, int longest, const Text& placeholder = "", unsigned mode = Input::TEXT);
// Returns a check box with a label. The label is on one line, unless there is a `labelWidth`.
Ref<CheckBox> checkBox(const TextID& label, double x, double y, int state,
                       std::optional<double> labelWidth = {});

// --- texts ---

// Prints one line in the middle of a box, and returns where the text is. A text that is too long ends with
// "...".
Rect printLine(const Ref<Display>& display, const Text& text, const Rect& box, int colour = GOLD);

// Prints pale text in an area that would otherwise be empty, such as a list without rows. The first line is
// in the middle of the area, and further lines are below it.
void printNotice(const Ref<Display>& display, const Text& text, const Rect& box);

} // namespace StoreUI
