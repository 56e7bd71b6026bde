// A chase, in the slot and with the corner menus off: what the sleuth sees on a space of the course and the
// choices there, beside a piece of the map and the history. Only a move does anything, no script runs, and
// nothing is saved.
#pragma once

#include "case/talk/chase.h"
#include "play/play_screen.h"

class ActionSequenceDynamic : public PlayScreen {
public:
    // Reports a chase that has no course, no starting space or no description there, and doesn't open it.
    static void open(const Ref<ActionSequence>& sequence);

    void build(const Ref<Space>& start) { currentSpace = startingSpace = start; }
    void bounds(double width, double height) override;

private:
    void entered() override;
    Ref<Display> actionPanel(double width, double height);
    void addChoices(Display& panel, const Rect& area);
    void choiceClicked(const Ref<SpaceChoice>& spaceChoice);
    void closeScreen();

    double sizeWidth = 0, sizeHeight = 0;
    Ref<Space> startingSpace, currentSpace;
};
