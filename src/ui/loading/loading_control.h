// A line of text in the middle of an area, such as "Logging In...", while the player has to wait.
//
// If you add a LoadingControl to the stage, set its name to "LoadingControl". Other code removes it by this
// name when the loading is over.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class LoadingControl : public Display, public MarketPlaceModulesInterface {
public:
    // If `text` is unset, the control shows "Loading..." in the player's language.
    void build(double width, double height, const Text& text = {}, const Text& percentage = {});

    // The text on the screen, and the number before its "%". A change of these members is visible only after
    // the text has been drawn again, for example by `resize`.
    Text loadingText;
    Text loadPercentage; // unset if no percentage is shown

    // Draws the loading text again, in the middle of an area of this size. If `width` or `height` is 0, the
    // area is the whole stage.
    void resize(double width = 0, double height = 0);
    void MarketPlaceModuleResize(double width, double height) override { resize(width, height); }
    void updateLoadPercentage(const Text& percentage);

private:
    void draw();

    double areaWidth = 0, areaHeight = 0;
};
