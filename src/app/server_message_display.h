// The maintenance banner at the top of the stage. Every answer of the server raises, replaces or removes it.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class ServerMessageDisplay : public Display, public MarketPlaceModulesInterface {
public:
    // An empty header or time has words of its own.
    void build(const Text& header, const Text& messageTextID, const Text& timeLeft);
    // At the top, in the middle.
    void MarketPlaceModuleResize(double width, double height) override;

    static inline OfRun<bool> isMaximized = true; // stays for the banners to come

private:
    void draw();
    void enlarge(bool isLarge);

    Text header, messageTextID, timeLeft;
};
