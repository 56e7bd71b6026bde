// What the two ways of moving share, over a marker and through a door, and what the map asks about places on
// the way. Both end in `arriveAt` (case/state/arrival.h).
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"
#include "platform/geometry.h"
#include "platform/text.h"

#include <optional>

class SleuthInstance;

namespace Moves {

// --- places ---

// The played sleuth's location; "0" outside of play.
Text here();
// Unset and empty for a location that the story doesn't have.
Text mapOf(const Text& locationID);
std::optional<Point> pointOf(const Text& locationID);
// On a dark map, what was visited is lit, and so is the place where the sleuth stands.
bool isLit(const Text& locationID);
// Whether a flag lets a door or a hover spot be seen or used: it forbids by 0, or when inverted by 1. Empty
// when the play has no such flag.
std::optional<bool> flagAllows(const Text& flagID, bool isInverted);

// --- scripts; each may be empty ---

// Of a neighbourhood, a door or a hover spot, in the state that the play has for it.
Ref<InGameScript> scriptOfState(int kind, const Text& id, int hook);
Ref<InGameScript> scriptOfLocation(const Text& locationID);
// Without a script, `whenDone` comes at once.
void run(const Ref<InGameScript>& script, const Callback& whenDone = {});

// --- moves ---

// A move that is under way, of the sleuth who was played when it began. When a script moves them meanwhile,
// the later move counts, and what is left of the earlier one is left out.
class ThisMove {
public:
    ThisMove();
    // The play may have ended as well.
    bool isOver() const;

    const Ref<SleuthInstance> sleuth;

private:
    const ThisPlay play;
    const unsigned number;
};

// How every move begins: scripts can ask where it leads from and to, and those of the map and the
// neighbourhood that the sleuth stands in may stop it.
void leave(const ThisMove& move, const Text& from, const Text& to);
// Takes the played sleuth over the marker of a location, and on inside if it is an entrance, as far as the
// story's scripts let them. Afterwards `stopSleuthMovement` tells whether one of them has stopped the move.
// Nothing happens where they stand already. Defined in marker_move.cpp, as is UpperLayers::movePlayer.
void gameMovement(const Text& locationID);
// The same by a button away from the map, which also shows them where they stand already.
void goAndCentre(const Text& locationID);

} // namespace Moves
