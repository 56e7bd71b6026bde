// Starts a play: loads the story, builds the case screen, and makes known what the player knows at the
// beginning. In a new play this also runs the story's intro script and begins the first chapter.
//
//     InitMainScreenDynamic::initFromLoaderUtility(story);
#pragma once

#include "platform/object.h"

class CurrentCase;

class InitMainScreenDynamic {
public:
    // Loads the story, and then calls `intializeGame`. Throws an Error if there is no story.
    static void initFromLoaderUtility(const Ref<CurrentCase>& story);
    // Builds the case screen and starts the play on it. Also called after a change of theme or language,
    // which needs a new case screen. If an earlier start isn't finished then, it continues on the new screen.
    static void intializeGame();
};
