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
inline OfPlay<Ref<Bitmap>> currentSleuthProfileImg; // portrait of the sleuth whom the player plays

// A person or thing that the player or a script has chosen, usually the person to talk to. The kind is a
// constant of TextEntity, such as PERSON.
inline OfPlay<Text> entitySelectedID = "0";
inline OfPlay<unsigned> entitySelectedType = 0;

// Where the sleuth's latest move on the map began, and where it leads.
inline OfPlay<Text> PrevNeighbourhoodID = "0", NextNeighbourhoodID = "0";
inline OfPlay<Text> PrevLocationID = "0", NextLocationID = "0";
inline void ResetMoveIDs() {
    PrevNeighbourhoodID = NextNeighbourhoodID = PrevLocationID = NextLocationID = "0";
}

// Counters for the loading text at the start of a play. The text is shown while the introduction makes
// people, places and things known to the player, and the server saves this:
// - `introEntitiesToBeDiscovered` is the number of these people, places and things. 0 while no such text is
//   shown.
// - `introEntitiesDiscovered` is how many of them are done. When all are done, the text disappears.
//
// If scripts make other things known, these are counted as done too, although the first number doesn't
// include them. So the text can disappear too early, which does no harm.
inline OfPlay<unsigned> introEntitiesToBeDiscovered = 0, introEntitiesDiscovered = 0;
// Adds 1 to `introEntitiesDiscovered`. When this number has reached `introEntitiesToBeDiscovered`, removes
// the loading text ("LoadingControl") from the stage.
void addToInitialEntityDiscoveredCounter();

} // namespace Global
