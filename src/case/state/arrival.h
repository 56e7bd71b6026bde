// What happens when a sleuth arrives at a location. Every move that isn't stopped ends with a call of
// `arriveAt`, whether the player clicks a marker or a door, or a script or a new chapter moves the sleuth.
// The start of a play calls `arriveAt`, too.
#pragma once

#include "platform/text.h"

class SleuthInstance;

// Puts the sleuth at the location, marks the location as visited, and saves these changes. At the end, shows
// the map with the played sleuth in the middle. Some maps are dark (`MapData::isDarkMap`) and show only
// visited locations. Such a map shows this location from now on.
void arriveAt(SleuthInstance& sleuth, const Text& locationID);
// Marks a location as visited by the sleuth, and saves this. Call this also for a location that the sleuth
// only passes through.
void countAsVisited(const Text& locationID, const SleuthInstance& sleuth);
