// The played sleuth at a glance: portrait, profession and attributes, and the rest of the party, to whom the
// player can switch. It lies on the overlay, above the slot, and leaves the corner menus alone.
#pragma once

#include "platform/display.h"

class SleuthInstance;

class CharacterBio : public Display {
public:
    // With a person's id it shows that person and their description.
    void build(const Text& personID = {});
    // In another size it goes on showing what it shows.
    void bounds(double width, double height);

private:
    void createInterface();
    void drawBody(const Text& title, const Text& portraitPath);
    void drawButton(int place, const char* buttonName, const Text& label, bool showsProfile);
    void drawProfile();
    void drawParty();
    Ref<Display> tile(const SleuthInstance& member, double side);

    void launchScreen(bool showsProfile);
    void partyMemberClicked(const Text& sleuthID);
    void closeScreen();

    double sizeWidth = 0, sizeHeight = 0;
    Text personID;
    bool isProfile = true; // else the party is shown
    Rect header, pictureFrame, contentBox;
};
