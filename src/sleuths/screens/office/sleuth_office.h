// The player's office, one room at a time, under a bar from which to change the room, to renovate and to
// return. It is a child of the stage named "Office", and sends "officeClose" before it leaves.
#pragma once

#include "core/screen_contracts.h"
#include "sleuths/screens/office/renovation.h"

class SleuthOffice : public Display, public MarketPlaceModulesInterface {
public:
    void build(double width, double height);
    void resize();
    void MarketPlaceModuleResize(double, double) override { resize(); }

    bool isInGame = false; // opened during a play, whose script hears of its closing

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
    Ref<OfficeRoom> currentRoom; // empty without an office, or when that has no room
    Furnishings owned;
    Furnishings pendingSaves; // in the order of their last changes
    bool isBarHidden = false, isRenovating = false;
    Ref<Display> background;
    Ref<FurnishedRoom> room;
    Ref<Renovation> renovation; // once the room's picture is there
};
