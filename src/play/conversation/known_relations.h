// What the player knows of the relations between people. The play's record of each decides, and not what the
// story has once kept secret.
#pragma once

#include "platform/text.h"

#include <vector>

class CaseRelations;

namespace KnownRelations {

struct Description {
    Text title, body;
};
// The title and the story's description, as far as they are known and still true.
Description describe(const CaseRelations& relation, const Text& title);

// --- how one person, the host, stands to others ---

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

// All that joins the two, from the other's side.
std::vector<Description> between(const Text& hostID, const Text& otherID);

} // namespace KnownRelations
