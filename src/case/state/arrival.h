// Coming to a place. Whatever way leads there, over a marker, through a door, by a script, by a chapter or
// into the play itself, it ends in this one step.
#pragma once

#include "platform/text.h"

class SleuthInstance;

// The sleuth stands there, and the place counts as visited, which lights it on a dark map. Both are saved,
// and the map shows where the played sleuth is, with them in the middle.
void arriveAt(SleuthInstance& sleuth, const Text& locationID);
// What a place on the way gets: it counts as visited by them.
void countAsVisited(const Text& locationID, const SleuthInstance& sleuth);
