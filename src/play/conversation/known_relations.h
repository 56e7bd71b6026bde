// What the player knows of how one person, the host, stands to others.
#pragma once

#include "platform/text.h"

#include <vector>

namespace KnownRelations {

struct Seat {
    Text personID;
    bool isKnown; // the player knows who that is
};
struct Circle {
    std::vector<Seat> seats; // one for each pair of people, in the order of the story's relations
    bool isHostKnown = true;
};
// Whom the player came from sits first.
Circle circleOf(const Text& hostID, const Text& previousHostID);

struct Description {
    Text title, body;
};
// Of all that joins the two, from the other's side.
std::vector<Description> between(const Text& hostID, const Text& otherID);

} // namespace KnownRelations
