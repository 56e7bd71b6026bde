// The window in which the player picks the sleuths who go on with the story. The other sleuths of the party
// are locked. The window covers the whole stage. The player can close it only by confirming the choice.
//
//     CharacterTeamSelect::open(2);
#pragma once

#include "ui/controls/button.h"

class SleuthInstance;

class CharacterTeamSelect : public Display {
public:
    // Opens the window for picking this number of sleuths: at least 1, and at most the whole party.
    static void open(int members);
    void build(int members);

private:
    void draw();
    Ref<Display> portraits(double side);
    Ref<Display> portrait(const SleuthInstance& member, double side);
    void pick(const Text& sleuthID, bool joins);
    void confirmed();

    size_t partySize = 0;
    std::vector<Text> sleuthsChosen; // the `sleuthId` of each sleuth who is picked now
    Ref<Button> chooseButton;
};
