// The box that most screens of play are drawn on: a ground in the theme's frame, with a title and a close
// button if it is given them, alone or over a dim layer.
//
//     auto panel = make<FramedPanel>(0.7 * width, 0.75 * height, Ground{theme().chapterBackgroundImage});
//     panel->showOver(*this, width, height, 0.5);
//     panel->addTitle(chapterName);
//     panel->addCloseButton({this, &ChapterCard::closed});
//     const Rect room = panel->room();
#pragma once

#include "play/ui/play_ui.h"

// A picture, stretched over a colour.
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

    // In the middle of an area of that size, on whole units.
    void centreIn(double width, double height);
    // Adds a dim layer of that size to a screen, and itself in the middle of it.
    void showOver(Display& screen, double width, double height, double dimOpacity);
    // Only its ground does, so that what changes on it is not blurred anew.
    void castShadow();
    // Centred at the top, and wrapped so that it stays clear of the close button. XLARGE and ivory unless a
    // font is given.
    Ref<Display> addTitle(const Text& text, Ref<TextFont> titleFont = {});
    // At the top right.
    Ref<Button> addCloseButton(const Callback& onClick);
    // What is left for the content: inside the frame and the padding, below title and close button.
    Rect room() const;

    // What a title keeps free on either side.
    static constexpr double TITLE_MARGIN = 2 * PADDING + UIThemeController::CloseButtonSize;

private:
    double headBottom = 0;
};
