// The displays beside the choices of a chase: a piece of the map, and a line of the chase's history.
#pragma once

#include "platform/display.h"

// The part of a map's picture around the played sleuth's location, neither enlarged nor reduced.
class MiniMapDisplay : public Display {
public:
    void build(double width, double height, const Text& mapID);
};

// A line of a chase's history, with the picture and the name of the person whom it is about. So far, this is
// always the played sleuth.
class ChaseHistoryDisplay : public Display {
public:
    void build(double width, double height, const Text& picturePath, const Text& whose, bool isPlayer);
};
