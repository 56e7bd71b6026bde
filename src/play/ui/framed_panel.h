// The box that most screens of a play are drawn on: a background in the theme's frame.
//
//     auto panel = make<FramedPanel>(0.7 * width, 0.75 * height, Ground{theme().chapterBackgroundImage});
//     panel->showOver(*this, width, height, 0.5); // also darkens everything below the panel
//     panel->addTitle(storyText(chapter->nameID));
//     panel->addCloseButton({this, &startingChapterScreen::continueButton});
//     const Rect room = panel->contentArea(); // the area that is left for the content
#pragma once

#include "play/ui/play_ui.h"

// The background of a panel: a colour, and over it a picture that is stretched to the panel's size.
struct Ground {
    Ref<Bitmap> picture = {};
    double colour = PlayUI::SLATE, opacity = 1;
    double pictureOpacity = 1;
};

class FramedPanel : public Display {
public:
    static constexpr double PADDING = 10;

    void build(double width, double height, const Ground& ground);

    double panelWidth = 0, panelHeight = 0;

    // Moves the panel to the middle of an area of this size. The position is rounded to whole numbers.
    void centreIn(double width, double height);
    // Adds a dark layer of this size to `screen`, and the panel in the middle of it.
    void showOver(Display& screen, double width, double height, double dimOpacity);
    // Gives the panel a shadow. Only the background's picture casts the shadow, or the frame if there is no
    // picture. A shadow of the whole panel would be drawn again whenever something on the panel changes.
    void castShadow();
    // Adds a title at the top of the panel. It is centred, and wrapped so that it stays clear of the close
    // button. If no font is given, the title is XLARGE and ivory.
    Ref<Display> addTitle(const Text& text, Ref<TextFont> titleFont = {});
    Ref<Button> addCloseButton(const Callback& onClick);
    // Returns the area that is left for the content: inside the frame and the padding, below the title and
    // the close button. So add these two first.
    Rect contentArea() const;

    // How much space a title leaves free on its left and on its right, so that the close button fits there.
    static constexpr double TITLE_MARGIN = 2 * PADDING + UIThemeController::CloseButtonSize;

private:
    double headBottom = 0;
};
