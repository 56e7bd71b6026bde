// Opens a chapter for the player, in two views: the card with its name and picture, and then its intro text.
// Behind them it stays in the slot, empty.
#pragma once

#include "play/play_screen.h"

class startingChapterScreen : public PlayScreen {
public:
    void build(const Text& chapterID);
    // Later calls draw the same view again, and run no script.
    void bounds(double width, double height) override;

    // Before it enters the slot: it begins with the intro text.
    void showChapterIntroScreen(const Text& chapterID);
    bool runsScreenScript = true;

private:
    void draw();
    void nextChapterGraphic();
    void introScreen();
    void continueButton();
    void overlayClicked();

    Text chapterID;
    double containerWidth = 0, containerHeight = 0;
    enum { card, introText, nothing } shown = card;
    bool isDrawn = false;
};
