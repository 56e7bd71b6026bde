// A pick list: a small dark box with the people to whom the player can talk, or with a location to which they
// can go. Each has a button for that. The box appears beside a panel or at the pointer.
//
//     ContextualMenuDynamicControl::open(TextEntity::LOCATION, 1, locationID);
//
// For items, the inventory opens instead, and the box stays empty.
#pragma once

#include "platform/display.h"

class ContextualMenuDynamicControl : public Display {
public:
    // Fills the list with the entity `onlyID`, or without it with all people whom `peopleAtHand` returns.
    void build(int kind, const Text& onlyID = {});
    // Opens a list in place of the one that is open. `entityCount` is the number of rows: beside a compact
    // panel, a longer list is placed higher.
    static void open(int kind, int entityCount, const Text& onlyID = {});

    // Returns the ids of the people whom the player knows to be at the sleuth's location.
    static std::vector<Text> peopleAtHand();
    // Returns whether the sleuth is on a map that is always shown whole. On such a map, the list has no
    // button for going to a location.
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
