// Functions that move the sleuth to another location, and functions that return facts about locations.
//
//     Moves::gameMovement(locationID);
//
// The steps of a move are in marker_move.cpp, and those of a move through a door in map_doors.cpp. Every move
// that isn't stopped calls `arriveAt` (case/state/arrival.h).
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"
#include "platform/geometry.h"
#include "platform/text.h"

#include <optional>

class SleuthInstance;

namespace Moves {

// --- places ---

// Returns the location of the played sleuth, or "0" outside a play.
Text here();
// Return the map that a location is on, and the location's position on that map's picture. Unset or empty if
// the story has no such location.
Text mapOf(const Text& locationID);
std::optional<Point> pointOf(const Text& locationID);
// On a dark map, the player sees only some locations. Returns whether this one is visible there: it was
// visited, or the sleuth is there now.
bool isLit(const Text& locationID);
// Returns whether a script flag allows the player to see or use a door or a hover spot (a thing to look at in
// a room). Returns false if the flag's value is 0. If `isInverted` is true, returns false if the value is 1
// instead. Empty if the play has no such flag.
std::optional<bool> flagAllows(const Text& flagID, bool isInverted);

// --- scripts ---

// Return the script that belongs to the current state of a neighbourhood, door, hover spot or location. Empty
// if there is none.
Ref<InGameScript> scriptOfState(int kind, const Text& id, int hook);
Ref<InGameScript> scriptOfLocation(const Text& locationID);
// Runs a script and then calls `whenDone`. Calls `whenDone` at once if `script` is empty.
void run(const Ref<InGameScript>& script, const Callback& whenDone = {});

// --- moves ---

// A move that is under way. It moves the sleuth who was played when the move began. If a script then moves
// the same sleuth somewhere else, the remaining steps of the earlier move are left out. But scripts of the
// earlier move that already wait in the queue still run.
class ThisMove {
public:
    ThisMove();
    // Returns whether a later move has replaced this one, or the play has ended.
    bool isOver() const;

    const Ref<SleuthInstance> sleuth;

private:
    const ThisPlay play;
    const unsigned number;
};

// Begins a move. Stores the start and the destination, so that scripts can ask for them. Forgets a quiz that
// the player has left to look something up, because the player goes on investigating instead. Then runs the
// scripts of the map and the neighbourhood where the sleuth is, usually until one of them stops the move.
void begin(const ThisMove& move, const Text& from, const Text& to);
// Returns whether the played sleuth is at this location already, and the location isn't an entrance to
// another map.
bool isStandingAt(const Text& locationID);
// Moves the played sleuth to a location, as a click on the location's marker does.
// - If the location is an entrance to another map, the sleuth goes on to that map.
// - If `isStandingAt` is true for the location, nothing happens.
// - If a script stops the move, `Switches::move.stopSleuthMovement` is true afterwards.
void gameMovement(const Text& locationID);
// Moves the sleuth like `gameMovement`, for a button that isn't on the map. But if `gameMovement` would do
// nothing, because the sleuth is at the location already, shows the map where the sleuth is.
void goAndCentre(const Text& locationID);

} // namespace Moves
