// The location panel in the lower part of the map, which says where the sleuth is. Its buttons lead to the
// location's details, items and people. The panel doesn't update itself: when the map is refreshed, it
// replaces the panel with a new one.
#pragma once

#include "platform/display.h"

class LocationDisplayModule : public Display {
public:
    // `width` is the greatest width of the panel. Names that are too long for it are cut off.
    void build(const Text& shownLocationID, double width);
    void displayNewLocation(const Text& shownLocationID);

    // Does the same as a click on the panel's glowing button: starts a conversation if somebody is here, or
    // else shows what can be taken. Returns false if there is neither.
    static bool useGlowingButton();

    // Returns whether the panel has its flat form, because the stage is low, as on a phone. The flat panel
    // hides less of the map. Its buttons are almost as high as the panel, so that fingers can hit them.
    static bool isFlat();
    static constexpr double FLAT_HEIGHT = 56;

private:
    Ref<Display> buttonRow();
    Ref<Display> pulsing(const Ref<Display>& button, double glowColour);
    void pulse(const Ref<Display>& display);

    void showDetails();
    static void launchItemScreen();
    static void launchPersonScreen();

    Text locationID;
    double mostWidth = 0;
};
