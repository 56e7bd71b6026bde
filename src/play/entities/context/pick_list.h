// A small dark box beside a panel, with one row and one button for each person to talk to, or for a location
// to go to. Asked for items it stays empty, and the inventory opens instead.
#pragma once

#include "platform/display.h"

class ContextualMenuDynamicControl : public Display {
public:
    // With an id only that entity is offered, else the people at hand.
    void build(int kind, const Text& onlyID = {});
    // In place of the one that is open. The count moves it up beside a compact panel.
    static void open(int kind, int entityCount, const Text& onlyID = {});

    // The ids of those whom the player knows to be at the sleuth's very location.
    static std::vector<Text> peopleAtHand();
    // On a map that is a view of one scene nobody walks away by a button.
    static bool isSleuthInScene();

    void haveConversation(const Text& personID);
    void goToLocation(const Text& locationID);
    void takeItem(const Text& itemID);

private:
    Ref<Display> boxRoundRows(double length);
    double addRow(int kind, const Text& id, double y);
    Ref<Display> actionButton(int kind, const Text& id, double height);
    void closeMainSprite() { removeChildren(); }

    Ref<Display> rows;
};
