// The window in which the player picks so many sleuths of the party to go on with. The others are locked.
// It lies over the whole stage, and confirming is the only way out.
#pragma once

#include "ui/controls/button.h"

class SleuthInstance;

class CharacterTeamSelect : public Display {
public:
    // Opens none for a number that can't be picked.
    static void open(int members);
    void build(int members);

private:
    void draw();
    Ref<Display> portraits(double side);
    Ref<Display> portrait(const SleuthInstance& member, double side);
    void pick(const Text& sleuthID, bool joins);
    void confirmed();

    size_t partySize = 0;
    std::vector<Text> sleuthsChosen; // by `sleuthId`
    Ref<Button> chooseButton;
};
