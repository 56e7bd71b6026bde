// What the screens around the play are drawn with: the store's colours, panels, buttons and inputs. A story's
// theme has no say here.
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
constexpr int BACKDROP = 0x0A0405; // behind everything

// The ground of a list or a section, and of a row on it.
constexpr Paint PLATE{.fill = HeaderButton::barButtonColor, .opacity = HeaderButton::uiOpacity};
constexpr Paint ROW_PLATE{.fill = HeaderButton::selectedBarButtonColor,
                          .opacity = HeaderButton::selectedUIOpacity};

inline Ref<TextFont> font(unsigned size) { return font(size, BRASS); }

// --- grounds ---

// A dark plate with a thin rim.
void drawPanel(const Ref<Display>& display, const Rect& box);
// A strip for a title, round at the top, and a panel that has one.
void drawTitleStrip(const Ref<Display>& display, const Rect& box);
void drawTitledPanel(const Ref<Display>& display, const Rect& box);

// A window's plate, from the display's corner on. With a title, also an empty one, it has a bar for it.
void drawWindow(const Ref<Display>& display, double width, double height, const Text& title = {});
// Named "X", at the right end of such a bar.
Ref<Button> addCloseButton(Display& window, double width, const Callback& onClick);

// A black box with round corners, which also clips what lies in it.
Ref<Display> frame(double width, double height);

// "Please wait" on a dark layer of the stage's size, named "pleaseWait", which takes every click.
Ref<Display> waitLayer();

// --- controls ---

// A button of the store's own pictures, with a small label.
ButtonData button(const Text& label, double width, double height, const char* picture,
                  const char* hoverPicture, const Callback& onClick);

// These are named after the words on them. A dialog's button; the same, added to a display in a box.
Ref<Button> dialogButton(const Text& words, double width, double height, const Callback& onClick,
                         const Text& toolTip = {});
Ref<Button> dialogButton(const TextID& label, double width, double height, const Callback& onClick,
                         const Text& toolTip = {});
Ref<Button> addButton(Display& parent, const TextID& label, const Rect& box, const Callback& onClick);
// A square one for a sign such as "X" or "<", and the same in its usual size.
Ref<Button> signButton(const Text& sign, double side, const Callback& onClick, const Text& toolTip = {});
Ref<Button> pageButton(const Text& sign, const Callback& onClick);

// The placeholder stands pale in it while it is empty.
Ref<Input> inputIn(const Rect& box, int longest, const Text& placeholder = "", unsigned mode = Input::TEXT);
// Its label is on one line, unless that has a width.
Ref<CheckBox> checkBox(const TextID& label, double x, double y, int state,
                       std::optional<double> labelWidth = {});

// --- texts ---

// Prints one line in the middle of a box, shortened when it is too long for it, and tells where it stands.
Rect printLine(const Ref<Display>& display, const Text& text, const Rect& box, int colour = GOLD);

// Pale words in the middle of a place that would be empty without them.
void printNotice(const Ref<Display>& display, const Text& text, const Rect& box);

} // namespace StoreUI
