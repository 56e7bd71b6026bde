// The screen with which a chapter begins. First it shows the chapter's card, with its name and picture, and
// then its intro text, if it has one. If `beginsWithIntro` is true, the screen leaves out the card.
#pragma once

#include "play/play_screen.h"

class startingChapterScreen : public PlayScreen {
public:
    void build(const Text& chapterID, bool beginsWithIntro = false);
    void bounds(double width, double height) override;
    bool endsOnlyByItsButton() const override { return true; }
    bool closesAtClickBeside() const override { return !isIntroShown; } // the intro may have more pages

private:
    void entered() override;
    void nextChapterGraphic();
    void showChapterIntroScreen();
    void continueButton();
    void overlayClicked();

    Text chapterID;
    double containerWidth = 0, containerHeight = 0;
    bool isIntroShown = false;
};
