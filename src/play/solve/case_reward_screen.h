// The last screen of a story, on the stage above the case screen. It names the ending, shows what the player
// has earned and has the server grant it. Its only way out leads to the story's page in the hub.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class CaseRewardScreen : public Display,
                         public mainDisplayDynamicInterface,
                         public MarketPlaceModulesInterface {
public:
    static constexpr auto NAME = "caseRewardScreen"; // on the stage

    // The rewards are those that were fetched last.
    void build(const Text& caseResultID);
    void bounds(double width, double height) override;
    void MarketPlaceModuleResize(double width, double height) override { bounds(width, height); }

    void SleuthRewardOverlayClicked();

private:
    void draw(double width, double height);
    void drawRewards(Display& panel, const Rect& strip);

    Text caseResultID;
    double screenWidth = 0;
};
