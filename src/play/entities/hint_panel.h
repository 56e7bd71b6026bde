// The panel with the hints that the player has taken for a note of the story. It opens beside the window that
// shows the note. If there are more hints, a button gives the next one, unless a script of the story refuses.
#pragma once

#include "play/ui/framed_panel.h"

class HintPanel : public FramedPanel {
public:
    // `windowWidth` and `windowHeight` are the size of the window beside which the panel opens. The panel
    // gets the same height.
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
