// A pick list: a small dark box with people to talk to, or with a location to go to. The box appears beside a
// panel or at the pointer.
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
    // Opens a pick list, and closes the old one. `entityCount` only helps to choose the position: pass how
    // many rows the list will have, so that a long list beside a compact context panel is placed higher.
    static void open(int kind, int entityCount, const Text& onlyID = {});

    // Returns the ids of the people at the sleuth's location whom the player knows. Leaves out people who are
    // hidden, missing or dead.
    static std::vector<Text> peopleAtHand();
    // Returns whether the sleuth is in a scene: a map whose whole picture fits on the screen and can't be
    // moved. In a scene, neither the pick list nor a location's card offers to go to a location.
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
