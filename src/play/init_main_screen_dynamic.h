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
    // Builds the case screen, and starts the play on it. Also called when the theme or the language changes
    // during a play, to replace the case screen.
    static void intializeGame();
};
