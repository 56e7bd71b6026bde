// The panel at the foot of the map that tells where the sleuth stands. Its buttons are the shortest way to
// the location's details, to what lies there and to whoever is there. It doesn't follow the play: the map
// builds a new one.
#pragma once

#include "platform/display.h"

class LocationDisplayModule : public Display {
public:
    // Names that would make it wider than it may be are cut short.
    void build(const Text& shownLocationID, double width);
    void displayNewLocation(const Text& shownLocationID);

    // On a low stage, such as a phone's, it is flatter, to hide less of the map, and its buttons fill it, to
    // be hit with a finger.
    static bool isFlat();
    static constexpr double FLAT_HEIGHT = 56;

private:
    Ref<Display> buttonRow();
    Ref<Display> pulsing(const Ref<Display>& button, double glowColour);
    void pulse(const Ref<Display>& display);

    void showDetails();
    void launchItemScreen();
    void launchPersonScreen();

    Text locationID;
    double mostWidth = 0;
};
