// One line of text over an area while a step runs there: "Loading... 50%". Only the text shows. On the stage
// it is named "LoadingControl", and follows the stage's size.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class LoadingControl : public Display, public MarketPlaceModulesInterface {
public:
    // Without a text it says "Loading..." in the player's language.
    void build(double width, double height, const Text& text = {}, const Text& percentage = {});

    // A change shows at the next drawing.
    Text loadingText;
    Text loadPercentage; // unset: none is shown

    // Draws anew, as large as the stage unless both are given.
    void resize(double width = 0, double height = 0);
    void MarketPlaceModuleResize(double width, double height) override { resize(width, height); }
    void updateLoadPercentage(const Text& percentage);

private:
    void draw();

    double areaWidth = 0, areaHeight = 0;
};
