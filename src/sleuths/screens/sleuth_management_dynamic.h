// A screen that lists all of the player's sleuths. So far, only tests open it. The list also has a tile for
// each sleuth that the player can still create. Beside the list are the portrait and the attributes of the
// selected sleuth, and buttons to create and to delete a sleuth.
#pragma once

#include "core/base_server.h"
#include "core/screen_contracts.h"
#include "sleuths/model/sleuth.h"
#include "ui/controls/button.h"

// A tile in the list of the player's sleuths. A tile without a sleuth offers to create one.
class DisplaySleuth : public Display {
public:
    void build(const Ref<Sleuth>& sleuth, double width, double height);

    Text sleuthID, portString; // id of the sleuth, and path of their portrait

private:
    void glow(bool isOn);
};

// The screen with the list of the player's sleuths. It is empty until MarketPlaceModuleResize() gives it a
// size.
class SleuthManagementDynamic : public Display, public MarketPlaceModulesInterface {
public:
    void MarketPlaceModuleResize(double width, double height) override;

private:
    void initPlaceholdersAndContent();
    void SleuthSlotDisplay(const Rect& box);
    void addControls(const Rect& panel);
    void ClickSleuth(const Ref<DisplaySleuth>& tile);
    void ClickNewCharacter();
    void DeleteSleuth();
    void CancelDeleteSleuth();
    void ConfirmDeleteSleuth();
    void deletionAnswered(Answer* refusal);
    void close();

    double areaWidth = 0, areaHeight = 0;
    Text targetSleuthID; // id of the sleuth who was clicked last
    Rect shownArea;      // where portrait and attributes are shown
    Ref<Display> background;
    Ref<Button> deleteButton;
};
