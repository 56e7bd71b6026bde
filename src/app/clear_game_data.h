// ClearGameData ends a play.
#pragma once

class ClearGameData {
public:
    // Stops all sounds, removes everything from the stage, and resets all variables that belong to a play
    // (see core/lifetime.h). If the server has already begun the next chapter, but the player hasn't seen it
    // yet, first saves the changes that this chapter brings.
    static void clearStaticData();
};
