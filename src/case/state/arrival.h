// Arriving at a location. Every move of a sleuth ends in `arriveAt`: over a marker on the map, through a
// door, or by a script or a chapter's changes. So does the start of a play.
#pragma once

#include "platform/text.h"

class SleuthInstance;

// Puts the sleuth at the location and marks it as visited, which lights it up on a dark map. Saves both, and
// centres the map on the played sleuth.
void arriveAt(SleuthInstance& sleuth, const Text& locationID);
// Marks a location as visited by the sleuth, and saves it. Also for locations that the sleuth only passes
// through.
void countAsVisited(const Text& locationID, const SleuthInstance& sleuth);
