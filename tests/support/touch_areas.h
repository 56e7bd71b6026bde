// Where a finger can hit the controls that are on the stage of a phone.
#pragma once

#include "tests/support/game.h"

#include <set>

class TouchAreas {
public:
    // Each control that takes touches in less than 40 units fails the test, once. Left out are what is drawn
    // on the map in a size of its own, the words of a text that are links, and what is partly scrolled away.
    void check(Game& game);

private:
    std::set<std::string> seen, reported;
};
