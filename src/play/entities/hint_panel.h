// The panel with the hints for a note of the story, beside the note's window. It shows the hints that the
// player has taken, and a button for the next one if there are more. A script of the story can refuse the
// next hint. Otherwise the number of taken hints is saved.
#pragma once

#include "play/ui/framed_panel.h"

class HintPanel : public FramedPanel {
public:
    // `windowWidth` and `windowHeight` are the size of the entity's window. The panel has the same height.
    void build(const Text& note, double windowWidth, double windowHeight);
    void slideIn();

    Text noteID;
    // Returns how many of the note's hints the player has taken, such as "(1/3)".
    static Text countText(const Text& noteID);

private:
    void addHeading();
    void addHints(double top, double bottom);
    void getNextHint();
    void closeHintControl() { removeFromParent(); }
};
