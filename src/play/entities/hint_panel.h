// Beside an entity's window: those of a note's hints that the player has taken, and a button for the next
// while there is one. The story's script may refuse it; else it is counted and saved.
#pragma once

#include "play/ui/framed_panel.h"

class HintPanel : public FramedPanel {
public:
    // For a window of that size.
    void build(const Text& note, double windowWidth, double windowHeight);
    void slideIn();

    Text noteID;
    // How many are taken, of how many: "(1/3)".
    static Text countOf(const Text& noteID);

private:
    void addHeading();
    void addHints(double top, double bottom);
    void getNextHint();
    void closeHintControl() { removeFromParent(); }
};
