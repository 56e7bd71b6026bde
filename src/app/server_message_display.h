// The banner at the top of the stage that announces maintenance of the server. The banner appears when an
// answer of the server contains such an announcement, and disappears when a later answer contains none. The
// built-in server never announces maintenance.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class ServerMessageDisplay : public Display, public MarketPlaceModulesInterface {
public:
    // If `header` or `timeLeft` is empty, the banner shows a standard text instead.
    void build(const Text& header, const Text& messageTextID, const Text& timeLeft);
    // Moves the banner to the middle of the stage's upper edge.
    void MarketPlaceModuleResize(double width, double height) override;

    // Whether the banner shows the whole message. The player's last choice also applies to later banners.
    static inline OfRun<bool> isMaximized = true;

private:
    void draw();
    void enlarge(bool isLarge);

    Text header, messageTextID, timeLeft;
};
