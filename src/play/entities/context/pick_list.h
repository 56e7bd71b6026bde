// A pick list: a small dark box with people or with a location. Beside each person is a button for talking to
// them, and beside the location a button for going there. The box appears beside a panel or at the pointer.
//
//     ContextualMenuDynamicControl::open(TextEntity::LOCATION, 1, locationID);
//
// There is no pick list for items: if `kind` is ITEM, the inventory opens instead.
#pragma once

#include "platform/display.h"

class ContextualMenuDynamicControl : public Display {
public:
    // Fills the list with the entity `onlyID`. If `onlyID` is unset, the list has all people whom
    // `peopleAtHand` returns.
    void build(int kind, const Text& onlyID = {});
    // Opens a pick list, and closes the old one. `entityCount` is the number of rows. It is only used for the
    // position: beside a compact context panel, a list with more than two rows is placed higher.
    static void open(int kind, int entityCount, const Text& onlyID = {});

    // Returns the ids of the people whom the player knows to be at the sleuth's location.
    static std::vector<Text> peopleAtHand();
    // Returns whether the sleuth is in a scene. This is a map whose whole picture fits on the screen and
    // can't be moved (`MapData::isPointOfView`). In a scene, neither the pick list nor a location's card
    // offers to go to a location.
    static bool isSleuthInScene();

    void haveConversation(const Text& personID);
    void goToLocation(const Text& locationID);
    void takeItem(const Text& itemID);

private:
    Ref<Display> boxAroundRows(double length);
    double addRow(int kind, const Text& id, double y);
    Ref<Display> actionButton(int kind, const Text& id, double height);
    void closeMainSprite() { removeChildren(); }

    Ref<Display> rows;
};
