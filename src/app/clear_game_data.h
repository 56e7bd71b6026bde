// ClearGameData ends a play.
#pragma once

class ClearGameData {
public:
    // Stops all sounds, removes everything from the stage, and resets all variables that belong to a play
    // (see core/lifetime.h).
    //
    // Each new chapter changes the story's world. If the server has already begun a chapter that the player
    // hasn't seen yet, the chapter's changes are first made and saved. Otherwise they would be missing if the
    // play is continued on another device.
    static void clearStaticData();
};
