// SplashGameLoadDisplay is shown while the game connects to the server, and while the hub or a story is
// loaded. It shows the game's icon, and below it what the game is doing.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/picture.h"

class TextFont;

class SplashGameLoadDisplay : public Display, public MarketPlaceModulesInterface {
public:
    // Creates a splash as large as the stage. From then on, `Global::loadingTextDisplay` writes on this
    // splash.
    void build();
    void MarketPlaceModuleResize(double width, double height) override;
    // Adds a new splash to the stage. On a phone, the icon is a little above the middle of the stage.
    static void showOnStage();

    // Replaces the line that says what the game is doing.
    void displayThisText(const Text& text);

private:
    void welcomeGuest();
    void replaceLine(const Text& lineName, const Text& text, const Ref<TextFont>& font, double belowIcon);

    Ref<Picture> icon;
};

namespace Global {

// The splash that was created last. `loadingTextDisplay` writes on it even if it has already left the stage.
// The player then doesn't see the text.
inline OfRun<Ref<SplashGameLoadDisplay>> currentLoadDisplay;

} // namespace Global
