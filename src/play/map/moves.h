// Functions that move the sleuth from one location to another, on the map or through a door, and functions
// that tell the map about locations.
//
//     Moves::gameMovement(locationID);
//
// Every move ends in `arriveAt` (case/state/arrival.h).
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
// Return the map on which a location is, and its place on the map's picture. Unset or empty if the story has
// no such location.
Text mapOf(const Text& locationID);
std::optional<Point> pointOf(const Text& locationID);
// Returns whether a location is visible on a dark map: it was visited, or the sleuth is there now.
bool isLit(const Text& locationID);
// Returns whether a script flag lets the player see or use a door or a hover spot. The flag forbids this
// while it is 0, or while it is 1 if `isInverted` is true. Empty if the play has no such flag.
std::optional<bool> flagAllows(const Text& flagID, bool isInverted);

// --- scripts ---

// Return the script for the state that a neighbourhood, door, hover spot or location has in this play. Empty
// if there is none.
Ref<InGameScript> scriptOfState(int kind, const Text& id, int hook);
Ref<InGameScript> scriptOfLocation(const Text& locationID);
// Runs a script and then calls `whenDone`. Calls `whenDone` at once if `script` is empty.
void run(const Ref<InGameScript>& script, const Callback& whenDone = {});

// --- moves ---

// A move that is under way. It moves the sleuth who was played when the move began. If a script then moves
// the same sleuth somewhere else, the later move counts, and the rest of the earlier one is left out.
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

// Begins every move: stores where it leads from and to, so that scripts can ask for this, and runs the
// scripts of the map and the neighbourhood where the sleuth is. These scripts may stop the move.
void begin(const ThisMove& move, const Text& from, const Text& to);
// Moves the played sleuth to a location, as a click on its marker does. If the location is an entrance to
// another map, the sleuth goes on inside. Does nothing if the sleuth is there already and can't go on. The
// story's scripts may stop the move; then `stopSleuthMovement` is true afterwards. Defined in
// marker_move.cpp, as is UpperLayers::movePlayer.
void gameMovement(const Text& locationID);
// Does the same as `gameMovement` for a button that isn't on the map. If the sleuth is there already, the map
// is centred on the sleuth.
void goAndCentre(const Text& locationID);

} // namespace Moves
