// ClearGameData ends a play.
#pragma once

class ClearGameData {
public:
    // Stops all sounds, removes everything from the stage, and resets all variables that belong to a play
    // (see core/lifetime.h). A new chapter changes the story's world, but the game makes these changes only
    // when it shows the chapter. If the server has already begun a chapter that the player hasn't seen yet,
    // this function makes and saves its changes first. Otherwise they could be lost.
    static void clearStaticData();
};
