// ClearGameData ends a play.
#pragma once

class ClearGameData {
public:
    // Stops all sounds, removes everything from the stage, and resets all variables that belong to a play
    // (see core/lifetime.h).
    //
    // Each new chapter changes the story's world. The server may have begun the next chapter while the player
    // still reads the outro of the old one. In this case, the changes of the next chapter are first made and
    // saved. If they weren't saved, they would be missing when the play is continued on another device.
    static void clearStaticData();
};
