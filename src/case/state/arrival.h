// What happens when a sleuth arrives at a location. Every move that isn't stopped calls `arriveAt`, and so
// does the start of a play.
#pragma once

#include "platform/text.h"

class SleuthInstance;

// Puts the sleuth at the location, marks the location as visited, and saves these changes. At the end, shows
// the map where the played sleuth is.
void arriveAt(SleuthInstance& sleuth, const Text& locationID);
// Marks a location as visited by the sleuth, and saves this. Call this also for a location that the sleuth
// only passes through.
void countAsVisited(const Text& locationID, const SleuthInstance& sleuth);
