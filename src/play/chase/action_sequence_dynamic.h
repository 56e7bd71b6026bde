// The screen of a chase, in which the sleuth moves from space to space. It opens in the slot.
//
//     ActionSequenceDynamic::open(sequence);
//
// The screen describes the space where the sleuth is, and offers the choices there: to move to another space,
// or to give up, which ends the chase. Other kinds of choices, such as a fight, aren't offered. The choices
// run no script and save nothing.
#pragma once

#include "case/talk/chase.h"
#include "play/play_screen.h"

class ActionSequenceDynamic : public PlayScreen {
public:
    // Opens the screen at the chase's starting space, which is like the first square of a board game. Reports
    // an error instead if there is no such space, or if the space has no description.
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
