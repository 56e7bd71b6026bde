// Simple values about the current play, such as its id and where the sleuth is going. All of them are reset
// when the play ends.
#pragma once

#include "core/lifetime.h"
#include "platform/bitmap.h"
#include "platform/text.h"

namespace Global {

inline OfPlay<Text> currentCaseInstance = "0"; // id of the play; "0" if there is none
inline OfPlay<bool> isNewCase = false;         // true while a new play is loaded and started
inline OfPlay<bool> playedSessionScript = false;
inline OfPlay<bool> endCaseWithResult = false;
inline OfPlay<Ref<Bitmap>> currentSleuthProfileImg;

// Where the sleuth's latest move on the map began, and where it leads.
inline OfPlay<Text> PrevNeighbourhoodID = "0", NextNeighbourhoodID = "0";
inline OfPlay<Text> PrevLocationID = "0", NextLocationID = "0";
inline void ResetMoveIDs() {
    PrevNeighbourhoodID = NextNeighbourhoodID = PrevLocationID = NextLocationID = "0";
}

// Counters for the loading text at the start of a play. The player sees this text while the server saves
// which people, places and things the introduction has made known.
// - `introEntitiesToBeDiscovered` is the number of these people, places and things. 0 while no such text is
//   shown.
// - `introEntitiesDiscovered` is how many of them are done. When all are done, the text disappears.
//
// If scripts make other things known, these are counted as done too, although the first number doesn't
// include them. So the text can disappear too early, which does no harm.
inline OfPlay<unsigned> introEntitiesToBeDiscovered = 0, introEntitiesDiscovered = 0;
// Removes the loading text at the start of a play when enough commands such as `makePersonKnown` are done:
// one for each person, place and thing that the introduction makes known. These commands call this function
// when the server has answered or the answer is lost, or at once if there is nothing to save.
void addToInitialEntityDiscoveredCounter();

} // namespace Global
