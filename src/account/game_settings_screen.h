// The player's settings. In the hub, they are a window. In a play, they are a panel above the darkened
// screen.
//
//     auto settings = make<GameSettingsScreen>(true); // true: in the hub
//     settings->bounds(width, height);
//     addChild(settings);
//
// The settings are saved when the player closes them, and when the program ends. Other code must close them
// with `closeGameSettingsScreen`. Never just remove the screen from the stage, because this saves nothing.
#pragma once

#include "account/settings_content.h"
#include "platform/display.h"
#include "ui/store/redraw.h"

class Scrollbar;

class GameSettingsScreen : public Display,
                           public mainDisplayDynamicInterface,
                           public MarketPlaceModulesInterface {
public:
    static constexpr auto NAME = "gameSettings"; // the screen's `name` in a play

    // Doesn't draw the screen yet: call `bounds` for that.
    void build(bool isInStore = false);
    void bounds(double width, double height) override;
    void MarketPlaceModuleResize(double width, double height) override { bounds(width, height); }
    void closeGameSettingsScreen();

private:
    void createMarketPlaceholders(double panelWidth, double panelHeight);
    void createPlaceholders(double width, double height, double panelWidth, double panelHeight);
    Ref<Scrollbar> createContent(const Ref<Display>& panel, const Rect& room);
    void showCurrentStatus();
    void saveSettings();
    void programEnds();
    bool needsRedraw(PlayerSetting::Redraw what) const;
    void wheelTurned(PointerEvent& event);
    void stopListening();

    bool isMarket = false;
    const UserDellbrineSettings before = *Global::currentUserSettings;
    Ref<SettingsContent> content;
    Weak<Scrollbar> scrollbar;
};
