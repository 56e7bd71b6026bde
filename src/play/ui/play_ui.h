// Functions and colours for drawing the screens of a play in the look of the story's theme:
//
//     using namespace PlayUI;
//     put(*panel, printed(name, font(TextLibrary::LARGE, theme().entityPeopleColour), 300), 20, 10);
//     auto talk = roundButton(theme().talkImage, theme().talkImageActive, 64,
//                             {this, &PeopleScreen::talkPersonFunction});
//     put(*panel, talk, 20, 60);
//
// `put`, `printed` and other functions that need no theme are in ui/controls/layout.h.
#pragma once

#include "platform/shadow.h"
#include "text/text_ids.h"
#include "ui/controls/button.h"
#include "ui/controls/layout.h"
#include "ui/theme/ui_theme_controller.h"

namespace PlayUI {

using namespace Layout;

inline const UIThemeController& theme() { return *Global::UIController; }

constexpr int IVORY = 0xFFFFF0; // for titles on the theme's dark pictures
// Colours that are the same in all stories, because themes have no entries for them.
constexpr int SLATE = 0x1F2932, NIGHT = 0x0D1217, OLD_PAPER = 0xEAD9B3, DULL_BRASS = 0x8F720C;
constexpr int TIP_TITLE = 0xFDFFBA, TIP_WORDS = 0xAED5E6; // for tooltips and hover cards
constexpr int ANSWER_INK = 0xE6E6FA;                      // for texts on the theme's conversation button
constexpr Shadow SELECTED_GLOW{.colour = 0xFF3300, .blurX = 6, .blurY = 6, .strength = 5};
constexpr Shadow TITLE_SHADOW{.distance = 1, .angle = 60, .opacity = 0.7, .blurX = 0, .blurY = 4};
constexpr Shadow PANEL_SHADOW{.distance = 5, .angle = 90, .opacity = 0.5};

// Returns a text of the story in the player's language.
Text storyText(const Text& textID);

// --- buttons ---

struct Tip {
    Text text; // empty: there is no tooltip
    unsigned side = ToolTipData::TOP;
};

// Return a button that shows a picture instead of a label. While the pointer is over the button, it shows
// `hoverPicture`. `size` is the button's width and height.
// - `pictureButtonData` returns only the data, so that the caller can change more before making the button.
// - `roundButton` returns a button that is a circle.
ButtonData pictureButtonData(const Text& picture, const Text& hoverPicture, double size,
                             const Callback& onClick, const Tip& tip = {});
Ref<Button> pictureButton(const Text& picture, const Text& hoverPicture, double size, const Callback& onClick,
                          const Tip& tip = {});
Ref<Button> roundButton(const Text& picture, const Text& hoverPicture, double size, const Callback& onClick,
                        const Tip& tip = {});
// Returns a button with the theme's usual picture. It gets wider if its label is long.
Ref<Button> textButton(const Text& label, const Callback& onClick, const Tip& tip = {});
// Return a button with the theme's usual picture in the given size. `textButtonData` returns only the data,
// so that the caller can change more before making the button.
ButtonData textButtonData(const Text& label, double width, double height, const Callback& onClick,
                          const Tip& tip = {});
Ref<Button> textButton(const Text& label, double width, double height, const Callback& onClick,
                       const Tip& tip = {}, unsigned textSize = TextLibrary::NORMAL);
// Returns the theme's close button. Its `name` is "closeButton".
Ref<Button> closeButton(const Callback& onClick);

// --- the frame ---

// Returns the theme's frame for a panel of this size. The frame doesn't react to the pointer.
Ref<Display> frame(double width, double height);
double frameThickness();

} // namespace PlayUI
