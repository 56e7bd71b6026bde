// ClearGameData ends a play.
#pragma once

class ClearGameData {
public:
    // Stops all sounds, removes everything from the stage, and resets all variables that belong to a play
    // (see core/lifetime.h).
    //
    // When a chapter begins, it can change the story's world, for example move a person to another location.
    // The game makes these changes when the player has read the end of the chapter before. If the player
    // leaves the play earlier, but the server has already begun the new chapter, this function first makes
    // and saves the changes. Otherwise they would be missing when the play is continued on another device.
    static void clearStaticData();
};
