// The play in progress, as far as plain values tell it: which one it is, what the player is about to do, and
// what is open over the map.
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

// What is open over the map. A screen of play notes itself here when it opens and takes its note back when it
// closes; closing the settings opens again what is noted. Leaving the play forgets all of it.
struct OpenScreens {
    // 0 none, 1 briefing, 2 character panel, 3 journal, 4 solve quiz, 5 conversation.
    int currentShowingScreen = 0;

    // The kind of entity whose list is open. Items stand for the inventory, events for their own list,
    // relations for the wheel.
    int currentShownEntityScreen = 0;
    // The entity whose window is open.
    Text currentShownEntityID = "0";
    int currentShownEntityType = 0;
    Text currentWheelHostID = "0"; // the person in the middle of the wheel

    // The chapter's open card: 0 its title, 1 its introduction, 2 its end. What follows belongs to the last.
    Text currentChapterIDForReset = "0";
    int currentChapterScreen = 0;
    bool currentChapterSkipConditions = false, currentChapterConditionMet = false,
         currentChapterEndStory = false, currentChapterIfContinueAfterScript = false;
    Text currentChapterEndChapterID = "0", currentChapterNextChapterID = "0";

    // The picture that a script shows, the second one with "0" for none, the sound, and the seconds before
    // two pictures can be closed.
    Text currentMediaID = "0", currentMediaID2 = "0", currentMediaSFX = "0";
    double currentMediaDelay = 0;

    // The tutorial box; "0" places it in the middle.
    Text currentTutorialBoxID = "0", currentTutorialBoxSize = "0", currentTutorialPlacement = "0";
};
inline OfPlay<OpenScreens> openScreens;

} // namespace Global
