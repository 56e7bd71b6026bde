// The character panel, which shows the played sleuth at a glance: portrait, profession and attributes. It
// also shows other sleuths of the play, and the player can switch to those that are unlocked. The panel opens
// above the screens in the slot.
#pragma once

#include "platform/display.h"

class SleuthInstance;

class CharacterBio : public Display {
public:
    // If `personID` is unset, the panel is about the played sleuth. Otherwise it shows the picture and the
    // description of this person of the story.
    void build(const Text& personID = {});
    // Draws the panel in this size.
    void bounds(double width, double height);

private:
    void createInterface();
    void drawBody(const Text& title, const Text& portraitPath);
    void drawSwitch();
    void drawProfile();
    void drawParty();
    Ref<Display> tile(const SleuthInstance& member, double side);

    void switchView(bool showsProfile);
    void partyMemberClicked(const Text& sleuthID);
    void closeScreen();

    double sizeWidth = 0, sizeHeight = 0;
    Text personID;
    // What a panel about the played sleuth shows:
    // - true: this sleuth's profession and attributes
    // - false: the portraits of the other sleuths of the play
    bool isProfile = true;
    Rect header, pictureFrame, contentBox;
};
