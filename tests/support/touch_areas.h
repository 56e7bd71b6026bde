// Checks that the controls on a phone's screen are large enough for fingers.
#pragma once

#include "tests/support/game.h"

#include <set>

class TouchAreas {
public:
    // Fails the test, once for each control, if the part that a finger can hit is less than about 40 units
    // wide or high. Doesn't check links in texts, anything on the map, or controls that are partly scrolled
    // out of view.
    void check(Game& game);

private:
    std::set<std::string> seen, reported;
};
