// What an introduction reveals is made known once in each play. The server keeps no word of that, so this
// device notes what is still owed: for a game that ends in the midst of its start, and for a save that is
// lost.
#pragma once

#include "platform/text.h"

#include <vector>

namespace OwedIntroduction {

struct Thing {
    int kind;
    Text id;
};

// The current play has a new introduction, which has revealed nothing yet.
void begin();
// Of what an introduction reveals, what it still has to.
std::vector<Thing> owedOf(const std::vector<Thing>& revealed);
// Only these are owed from now on, each until the server has confirmed it.
void leave(const std::vector<Thing>& things);
void confirm(int kind, const Text& id);

} // namespace OwedIntroduction
