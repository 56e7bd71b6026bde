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
inline OfPlay<Ref<Bitmap>> currentSleuthProfileImg; // the played sleuth's portrait

// The person or thing that was last chosen for an action, such as whom to talk to: its id, and its kind as in
// TextEntity.
inline OfPlay<Text> entitySelectedID = "0";
inline OfPlay<unsigned> entitySelectedType = 0;

// Where the sleuth's latest move began, and where it leads.
inline OfPlay<Text> PrevNeighbourhoodID = "0", NextNeighbourhoodID = "0";
inline OfPlay<Text> PrevLocationID = "0", NextLocationID = "0";
inline void ResetMoveIDs() {
    PrevNeighbourhoodID = NextNeighbourhoodID = PrevLocationID = NextLocationID = "0";
}

// When a play starts, its introduction makes people, places and things known to the player.
// `introEntitiesToBeDiscovered` says how many; it is 0 when the introduction is over.
// `introEntitiesDiscovered` counts how many are known already. It also counts what becomes known at other
// times.
inline OfPlay<unsigned> introEntitiesToBeDiscovered = 0, introEntitiesDiscovered = 0;
// Counts one more step that makes something known. After the last one of the introduction, removes the
// loading text ("LoadingControl") from the stage.
void addToInitialEntityDiscoveredCounter();

} // namespace Global
