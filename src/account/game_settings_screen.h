// The player's settings, in one of two frames: over the hub in the store's colours, or in the case screen's
// slot in the story's theme. Closing it saves them; when it goes in any other way, nothing is saved.
#pragma once

#include "account/settings_content.h"
#include "play/play_screen.h"

class Scrollbar;

class GameSettingsScreen : public PlayScreen {
public:
    // Nothing is drawn before `bounds`.
    void build(bool isInStore = false) { isMarket = isInStore; }
    void bounds(double width, double height) override;
    void closeGameSettingsScreen();

private:
    void createMarketPlaceholders(double panelWidth, double panelHeight);
    void createPlaceholders(double width, double height, double panelWidth, double panelHeight);
    Ref<Scrollbar> createContent(const Ref<Display>& panel, const Rect& room);
    void showCurrentStatus(double panelWidth, double panelHeight, double width, double height);
    void wheelTurned(PointerEvent& event);
    void left() override;

    bool isMarket = false;
    const UserDellbrineSettings before = *Global::currentUserSettings;
    Ref<SettingsContent> content;
    Weak<Scrollbar> scrollbar;
};
