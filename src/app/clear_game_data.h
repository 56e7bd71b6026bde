// ClearGameData ends a play.
#pragma once

class ClearGameData {
public:
    // Stops all sounds, removes everything from the stage, and resets all variables that belong to a play
    // (see core/lifetime.h).
    //
    // Before that, makes and saves the changes that the next chapter brings, if the server has already begun
    // this chapter while the player still reads the end of the last one (the outro). Otherwise these changes
    // would be missing when the play is continued on another device.
    static void clearStaticData();
};
