// What the player knows about the relations between people. The play stores this for each relation. The
// story says what is known at the beginning, and the player can learn the rest later.
#pragma once

#include "platform/text.h"

#include <vector>

class CaseRelations;

namespace KnownRelations {

struct Description {
    Text title, body;
};
// Returns `title` and the story's description of a relation. If the player doesn't know yet what kind of
// relation it is, or if a script has revealed that the relation is false, the texts say so instead.
Description describe(const CaseRelations& relation, const Text& title);

// --- the relations of one person ---

// A person on the relation wheel. The wheel is a screen that shows one person of the story in the middle, and
// around this person the people who are related to them.
struct Seat {
    Text personID;
    bool isKnown; // the player knows who this person is
};
// The people on the relation wheel, a screen that shows how people are related. One person, the host, is in
// the middle of the wheel. `seats` are the people around the host.
struct Circle {
    std::vector<Seat> seats;
    bool isHostKnown = true;
};
// Returns the people who are related to the host (the person in the middle of the relation wheel), as far as
// the player knows. They are usually in the order of the story's relations, but the previous host comes first
// if related.
Circle circleOf(const Text& hostID, const Text& previousHostID);

// Describes all known relations between two people. The titles usually say what the other person is to the
// host (the person in the middle of the relation wheel), such as "Aunt".
std::vector<Description> between(const Text& hostID, const Text& otherID);

} // namespace KnownRelations
