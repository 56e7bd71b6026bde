// Checks that the controls on a phone's screen are large enough for fingers.
#pragma once

#include "tests/support/game.h"

#include <set>

class TouchAreas {
public:
    // Fails the test, once for each control, if a finger can hit it on less than 40 units across or down.
    // Leaves out what is drawn on the map, whose size depends on the map, links in texts, and controls that
    // are partly scrolled out of view.
    void check(Game& game);

private:
    std::set<std::string> seen, reported;
};
