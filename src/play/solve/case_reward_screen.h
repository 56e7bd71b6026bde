// The last screen of a story, with the name of the ending and the rewards. The screen also asks the server to
// give the rewards to the player. From here the player can only go to the story's page in the hub. The screen
// lies directly on the stage, above the case screen.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

class CaseRewardScreen : public Display,
                         public mainDisplayDynamicInterface,
                         public MarketPlaceModulesInterface {
public:
    static constexpr auto NAME = "caseRewardScreen"; // name of this screen among the stage's children

    // Call this only after SvrCaseRewardsInit has fetched the rewards of the ending.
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
