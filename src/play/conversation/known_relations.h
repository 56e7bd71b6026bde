// What the player knows about the relations between people. The play stores this for each relation. The
// story says what is known at the beginning, and scripts can reveal the rest later.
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

// A seat on the relation wheel. The wheel shows one person of the story, the host, in the middle. Each person
// who is related to the host has a seat around the host.
struct Seat {
    Text personID;
    bool isKnown; // the player knows who this person is
};
struct Circle {
    std::vector<Seat> seats; // the people around the host, who is in the middle of the wheel
    bool isHostKnown = true;
};
// Returns the people who are related to the host, as far as the player knows, in the order of the story's
// relations. If the previous host is among these people, that person gets the first seat.
Circle circleOf(const Text& hostID, const Text& previousHostID);

// Describes all known relations between two people. The titles say what the other person is to the host (the
// person in the middle of the relation wheel), such as "Aunt".
std::vector<Description> between(const Text& hostID, const Text& otherID);

} // namespace KnownRelations
