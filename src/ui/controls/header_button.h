// A tab in the bar of the hub. The constants of this class are colours, sizes and pictures for the screens
// outside a play. The screens of a play mostly get their look from the story's theme instead.
#pragma once

#include "platform/display.h"

class HeaderButton : public Display {
public:
    static constexpr int barButtonColor = 0x12181F, selectedBarButtonColor = 0x2194A5;
    static constexpr int buttonTextColor = 0xC29D0F, selectedButtonTextColor = 0xFFCB00,
                         descTextColour = 0xE8E8E8;
    static constexpr int uiTitleBar = 0x152F37;
    static constexpr double buttonOpacity = 0.1, selectedButtonOpacity = 0.25;
    static constexpr double textOpacity = 0.75, selectedTextOpacity = 0.75;
    static constexpr double uiOpacity = 0.95, selectedUIOpacity = 0.1;
    static constexpr int SEARCHBAR_MIN_SIZE = 250, pageButtonSize = 30;

    // Pictures that come with the game, for the buttons on a story's page. The constants with "Inactive" are
    // the normal pictures. Those with "Active" are shown while the pointer is over a button.
    //
    // The constants with "Play" are for the most important button. Its normal picture is the file
    // "CaseInfoButton_PlayActive.png", although "Active" in this file name suggests something else. While the
    // pointer is over this button, it has the same picture as the other buttons.
    static constexpr auto buttonGraphicInactive = "CaseInfoButton_Inactive.png",
                          buttonGraphicActive = "CaseInfoButton_Active.png",
                          buttonGraphicPlayInactive = "CaseInfoButton_PlayActive.png",
                          buttonGraphicPlayActive = "CaseInfoButton_Active.png";
    // Pictures that come with the game, for buttons with words, such as those in dialogs.
    static constexpr auto buttonSubUIInactive = "SubUIButton_Inactive.png",
                          buttonSubUIActive = "SubUIButton_Active.png";
    // Pictures that come with the game, for small square buttons, such as "X".
    static constexpr auto buttonGraphicPagePlayInactive = "storepage_inactive.png",
                          buttonGraphicPageActive = "storepage_active.png";
    // Pictures that come with the game, for the mouse pointer: the usual one, and the one over buttons.
    static constexpr auto defaultMarketCursor = "MarketCursor.png", defaultActiveCursor = "MarketActive.png";

    void build(double width, double height, const Text& title);
    void selectButton() { draw(true); }
    void deselectButton() { draw(false); }

private:
    void draw(bool isSelected);

    double tabWidth = 0, tabHeight = 0;
    Text title;
};
