// All of the player's sleuths in a list, with an empty slot for each that there is still room for. Beside it
// portrait and attributes of the one that was clicked, and buttons to create and to delete one.
#pragma once

#include "core/base_server.h"
#include "core/screen_contracts.h"
#include "sleuths/model/sleuth.h"
#include "ui/controls/button.h"

// A tile of the list. Without a sleuth it is an empty slot.
class DisplaySleuth : public Display {
public:
    void build(const Ref<Sleuth>& sleuth, double width, double height);

    Text sleuthID, portString; // the second is the portrait's path

private:
    void glow(bool isOn);
};

// It is empty until it is given its size.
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
    Text targetSleuthID; // unset: nobody
    Rect shownArea;      // of portrait and attributes
    Ref<Display> background;
    Ref<Button> deleteButton;
};
