// What happens when a sleuth arrives at a location. Every move ends with a call of `arriveAt`, whether the
// player clicks a marker or a door, or a script or a new chapter moves the sleuth. The start of a play calls
// it too.
#pragma once

#include "platform/text.h"

class SleuthInstance;

// Puts the sleuth at the location, marks the location as visited, and saves these changes. From then on, a
// dark map shows this location. At the end, shows the map with the played sleuth in the middle.
void arriveAt(SleuthInstance& sleuth, const Text& locationID);
// Marks a location as visited by the sleuth, and saves this. Call this also for a location that the sleuth
// only passes through.
void countAsVisited(const Text& locationID, const SleuthInstance& sleuth);
