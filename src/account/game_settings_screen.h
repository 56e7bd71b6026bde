// The player's settings, in one of two frames: over the hub in the store's colours, or over all of the case
// screen in the story's theme. Closing it saves them, and so does the end of the program; when it goes in any
// other way, nothing is saved.
#pragma once

#include "account/settings_content.h"
#include "platform/display.h"
#include "ui/store/redraw.h"

class Scrollbar;

class GameSettingsScreen : public Display,
                           public mainDisplayDynamicInterface,
                           public MarketPlaceModulesInterface {
public:
    static constexpr auto NAME = "gameSettings"; // on the stage, in a play

    // Nothing is drawn before `bounds`.
    void build(bool isInStore = false);
    void bounds(double width, double height) override;
    void MarketPlaceModuleResize(double width, double height) override { bounds(width, height); }
    void closeGameSettingsScreen();

private:
    void createMarketPlaceholders(double panelWidth, double panelHeight);
    void createPlaceholders(double width, double height, double panelWidth, double panelHeight);
    Ref<Scrollbar> createContent(const Ref<Display>& panel, const Rect& room);
    void showCurrentStatus();
    void keepSettings();
    void programEnds();
    bool isDrawnAnew(PlayerSetting::DrawnAnew what) const;
    void wheelTurned(PointerEvent& event);
    void left();

    bool isMarket = false;
    const UserDellbrineSettings before = *Global::currentUserSettings;
    Ref<SettingsContent> content;
    Weak<Scrollbar> scrollbar;
};
