// The play in progress, as far as plain values tell it: which one it is, and what the player is about to do.
#pragma once

#include "core/lifetime.h"
#include "platform/bitmap.h"
#include "platform/text.h"

namespace Global {

inline OfPlay<Text> currentCaseInstance = "0"; // "theCaseInstance" is the same
inline OfPlay<bool> isNewCase = false;         // until the start of a new play has come to its end
inline OfPlay<bool> playedSessionScript = false;
inline OfPlay<bool> endCaseWithResult = false;
inline OfPlay<Ref<Bitmap>> currentSleuthProfileImg; // the played sleuth's portrait

// What was last picked for an action, such as whom to talk to, and its kind.
inline OfPlay<Text> entitySelectedID = "0";
inline OfPlay<unsigned> entitySelectedType = 0;

// The move under way: where the sleuth comes from, and where it goes.
inline OfPlay<Text> PrevNeighbourhoodID = "0", NextNeighbourhoodID = "0";
inline OfPlay<Text> PrevLocationID = "0", NextLocationID = "0";
inline void ResetMoveIDs() {
    PrevNeighbourhoodID = NextNeighbourhoodID = PrevLocationID = NextLocationID = "0";
}

// How many entities the introduction makes known, and how many of them are known by now. Both are 0 when it
// is over.
inline OfPlay<unsigned> introEntitiesToBeDiscovered = 0, introEntitiesDiscovered = 0;
// One more of them is known. With the last one the "LoadingControl" over the map goes.
void addToInitialEntityDiscoveredCounter();

} // namespace Global
