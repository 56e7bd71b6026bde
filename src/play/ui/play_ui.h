// The words that the screens of play are laid out with, so that a screen's code reads like its picture:
//
//     using namespace PlayUI;
//     put(*panel, printed(name, font(TextLibrary::LARGE, theme().entityPeopleColour), 300), 20, 10);
//     auto talk = roundButton(theme().talkImage, theme().talkImageActive, 64, {this, &People::talk});
//     put(*panel, talk, 20, 60);
//
// The words that need no theme are those of ui/controls/layout.h. Beside this file: the framed panel,
// pictures from the server, a story's text in pages, the table of entity kinds, and hover cards.
#pragma once

#include "platform/shadow.h"
#include "text/text_ids.h"
#include "ui/controls/button.h"
#include "ui/controls/layout.h"
#include "ui/theme/ui_theme_controller.h"

namespace PlayUI {

using namespace Layout;

inline const UIThemeController& theme() { return *Global::UIController; }

constexpr int IVORY = 0xFFFFF0; // of titles on the theme's dark pictures
// The desk's own colours, for what no theme has a word on.
constexpr int SLATE = 0x1F2932, NIGHT = 0x0D1217, OLD_PAPER = 0xEAD9B3, DULL_BRASS = 0x8F720C;
constexpr int TIP_TITLE = 0xFDFFBA, TIP_WORDS = 0xAED5E6; // of what shows under the pointer
constexpr int ANSWER_INK = 0xE6E6FA;                      // on the theme's conversation button
constexpr Shadow SELECTED_GLOW{.colour = 0xFF3300, .blurX = 6, .blurY = 6, .strength = 5};
constexpr Shadow TITLE_SHADOW{.distance = 1, .angle = 60, .opacity = 0.7, .blurX = 0, .blurY = 4};
constexpr Shadow PANEL_SHADOW{.distance = 5, .angle = 90, .opacity = 0.5};

// A text of the story, by its id.
Text storyText(const Text& textID);

// --- buttons ---

struct Tip {
    Text text; // without one there is no tooltip
    unsigned side = ToolTipData::TOP;
};

// A square button of two pictures of the theme, without a label. For one that differs in more, change this.
ButtonData pictureButtonData(const Text& picture, const Text& hoverPicture, double size,
                             const Callback& onClick, const Tip& tip = {});
Ref<Button> pictureButton(const Text& picture, const Text& hoverPicture, double size, const Callback& onClick,
                          const Tip& tip = {});
Ref<Button> roundButton(const Text& picture, const Text& hoverPicture, double size, const Callback& onClick,
                        const Tip& tip = {});
// The theme's plain button. It grows wider for a long label.
Ref<Button> textButton(const Text& label, const Callback& onClick, const Tip& tip = {});
// The same in a size of its own.
ButtonData textButtonData(const Text& label, double width, double height, const Callback& onClick,
                          const Tip& tip = {});
Ref<Button> textButton(const Text& label, double width, double height, const Callback& onClick,
                       const Tip& tip = {}, unsigned textSize = TextLibrary::NORMAL);
// Named "closeButton".
Ref<Button> closeButton(const Callback& onClick);

// --- grounds ---

// The theme's frame, which the pointer passes through, and the width of its line.
Ref<Display> frame(double width, double height);
double frameLine();

} // namespace PlayUI
