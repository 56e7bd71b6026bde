// Fills the stage while the game connects, while the hub is prepared and while a story loads: the game's
// icon, and under it what is being done.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/picture.h"

class TextFont;

class SplashGameLoadDisplay : public Display, public MarketPlaceModulesInterface {
public:
    // As large as the stage is now. It becomes the current one.
    void build();
    void MarketPlaceModuleResize(double width, double height) override;
    // A new one, in its place.
    static void showOnStage();

    // Replaces the status line.
    void displayThisText(const Text& text);

private:
    void welcomeGuest();
    void replaceLine(const Text& lineName, const Text& text, const Ref<TextFont>& font, double belowIcon);

    Ref<Picture> icon;
};

namespace Global {

// The splash made last, also when it has left the stage: texts then show nowhere.
inline OfRun<Ref<SplashGameLoadDisplay>> currentLoadDisplay;

} // namespace Global
