// What stands beside the choices of a chase.
#pragma once

#include "platform/display.h"

// The piece of a map's picture round the played sleuth's location, at the picture's own scale.
class MiniMapDisplay : public Display {
public:
    void build(double width, double height, const Text& mapID);
};

// A line of the history, with the name and the picture of whom it is about: the player's picture at the left,
// others' at the right.
class ChaseHistoryDisplay : public Display {
public:
    void build(double width, double height, const Text& picturePath, const Text& whose, bool isPlayer);
};
