// What the two ways of moving share, over a marker (LocationMarker::gameMovement) and through a door, and
// what the map asks about places on the way.
#pragma once

#include "case/state/in_game_script.h"
#include "core/lifetime.h"
#include "platform/geometry.h"
#include "platform/text.h"

#include <optional>

namespace Moves {

// --- places ---

// The played sleuth's location; "0" outside of play.
Text here();
// Unset and empty for a location that the story doesn't have.
Text mapOf(const Text& locationID);
std::optional<Point> pointOf(const Text& locationID);
bool isVisited(const Text& locationID);
// Whether a flag lets a door or a hover spot be seen or used: it forbids by 0, or when inverted by 1. Empty
// when the play has no such flag.
std::optional<bool> flagAllows(const Text& flagID, int isInverted);

// --- scripts; each may be empty ---

// Of a neighbourhood, a door or a hover spot, in the state that the play has for it.
Ref<InGameScript> scriptOfState(int kind, const Text& id, int hook);
Ref<InGameScript> scriptOfLocation(const Text& locationID);
// Without a script, `whenDone` comes at once.
void run(const Ref<InGameScript>& script, const Call& whenDone = {});

// --- steps ---

// How every move begins: scripts can ask where it leads from and to, and those of the map and the
// neighbourhood that the sleuth stands in may stop it.
void leave(const Text& from, const Text& to);
void putSleuthAt(const Text& locationID);
// By a button away from the map: as over the marker, and the map then shows where the sleuth has come to.
void goAndCentre(const Text& locationID);
// Marks and saves a first visit.
void visit(const Text& locationID);
// Unless a script of the move has ended the play.
void saveSleuth(const ThisPlay& play);

} // namespace Moves
