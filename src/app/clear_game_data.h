// ClearGameData ends a play.
#pragma once

class ClearGameData {
public:
    // Stops all sounds, removes everything from the stage, and resets all variables that belong to a play
    // (see core/lifetime.h).
    //
    // If the server has begun the next chapter while the player still reads the outro, first makes and saves
    // the changes that this chapter brings. Otherwise they would be missing when the play is continued on
    // another device.
    static void clearStaticData();
};
