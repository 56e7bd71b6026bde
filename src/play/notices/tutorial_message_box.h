// A clue of the story, shown as a tutorial over all that is open. Closing it leaves that open, and runs the
// clue's script.
#pragma once

#include "play/play_screen.h"

class TutorialMessageBox : public PlayScreen {
public:
    // The size is "small", "medium" or "large"; the position one such as "topleft". What is neither gives a
    // small box in the middle. The title is the id of a text, the body a text with links.
    void build(const Text& clueID, const Text& titleID, const Text& body, const Text& size,
               const Text& position);
    void bounds(double width, double height) override;

    Text clueID;

private:
    void entered() override;
    void left() override;
    void closeClicked();

    Text titleToDisplay, textToDisplay, boxSize, position;
};
