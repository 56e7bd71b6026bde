// A box that shows a clue of the story as a tutorial, above the screens that are open. The player closes the
// box with its button or with a click beside it. Then the clue's script runs, and the other screens stay
// open.
#pragma once

#include "play/play_screen.h"

class TutorialMessageBox : public PlayScreen {
public:
    // `size` is "small", "medium" or "large", and `position` is a word such as "topleft". Other words mean
    // "small" and "center". `titleID` is the id of a text, `body` is a text with links.
    void build(const Text& clueID, const Text& titleID, const Text& body, const Text& size,
               const Text& position);
    void bounds(double width, double height) override;

    Text clueID;

private:
    void entered() override;
    void left() override;
    void clickedBeside(PointerEvent& event);
    void closeClicked();

    Text titleToDisplay, textToDisplay, boxSize, position;
};
