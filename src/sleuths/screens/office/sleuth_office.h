// The player's office. It shows one room at a time, and a bar with buttons to change the room, to renovate
// and to return. So far, only tests open it.
//
// Add the office directly to the stage, because it covers the whole stage. Before it closes, it sends
// "officeClose".
#pragma once

#include "core/screen_contracts.h"
#include "sleuths/screens/office/renovation.h"

class SleuthOffice : public Display, public MarketPlaceModulesInterface {
public:
    void build(double width, double height);
    void resize();
    void MarketPlaceModuleResize(double, double) override { resize(); }

    // Set this to true if the office is opened during a play. The story's script for the hook CASE_POSTOFFICE
    // then runs when the office closes.
    bool isInGame = false;

private:
    void gatherData();
    void showRoom(const Ref<OfficeRoom>& wanted);
    void roomShown();
    void drawMenuBar();
    void hideMenuBar(bool isHidden);
    void openRoomList(const Rect& roomBox);
    void closeRoomList();
    void close();

    void renovate();
    void toggleStrip();
    void noteChange(const Ref<Furnishing>& furnishing);
    void finishRenovation();

    double screenWidth = 0, screenHeight = 0;
    std::vector<Ref<OfficeRoom>> rooms;
    Ref<OfficeRoom> currentRoom; // empty if the player has no office, or if it has no rooms
    Furnishings owned;
    Furnishings pendingSaves; // furnishings to save, in the order of their latest changes
    bool isBarHidden = false, isRenovating = false;
    Ref<Display> background;
    Ref<FurnishedRoom> room;
    Ref<Renovation> renovation; // set while the player renovates, but only after the room's picture is loaded
};
