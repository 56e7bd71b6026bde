// The player's office. Add it to the stage itself, which it covers. It shows one room at a time, and a bar
// with buttons to change the room, to renovate and to return. Before it closes, it sends "officeClose".
#pragma once

#include "core/screen_contracts.h"
#include "sleuths/screens/office/renovation.h"

class SleuthOffice : public Display, public MarketPlaceModulesInterface {
public:
    void build(double width, double height);
    void resize();
    void MarketPlaceModuleResize(double, double) override { resize(); }

    // The office was opened during a play. Closing it then runs the story's script for CASE_POSTOFFICE.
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
    Furnishings pendingSaves; // changed furnishings, the latest change last
    bool isBarHidden = false, isRenovating = false;
    Ref<Display> background;
    Ref<FurnishedRoom> room;
    Ref<Renovation> renovation; // empty until the room's picture is loaded
};
