// Starts a play: loads the story, builds the case screen, and makes the people, places and things of the
// story's introduction known to the player.
//
//     InitMainScreenDynamic::initFromLoaderUtility(story);
//
// In a new play, this also runs the story's intro script and begins the first chapter.
#pragma once

#include "platform/object.h"

class CurrentCase;

class InitMainScreenDynamic {
public:
    // Loads the story, and then calls `intializeGame`. Throws an Error if there is no story.
    static void initFromLoaderUtility(const Ref<CurrentCase>& story);
    // Builds the case screen and starts the play on it. A change of theme or language also calls this
    // function. If the start of the play isn't finished by then, it continues on the new screen.
    static void intializeGame();
};
