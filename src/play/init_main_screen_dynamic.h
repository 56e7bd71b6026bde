// Starts or continues a play: loads the story, and builds the main screen of the play.
//
//     InitMainScreenDynamic::initFromLoaderUtility(story);
//
// In a new play, this also runs the story's intro script, begins the first chapter, and makes the people,
// places and things of the story's introduction known to the player.
#pragma once

#include "platform/object.h"

class CurrentCase;

class InitMainScreenDynamic {
public:
    // Loads the story, and then calls `intializeGame`. Throws an Error if there is no story.
    static void initFromLoaderUtility(const Ref<CurrentCase>& story);
    // Builds the main screen of a play (MainScreenDynamic), and starts or continues the play on it. Also
    // called when the theme or the language changes during a play: the new main screen replaces the old one.
    static void intializeGame();
};
