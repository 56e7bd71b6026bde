// The end of a play.
#pragma once

class ClearGameData {
public:
    // Finishes what is under way and must be saved, takes everything off the stage, and sets back all that
    // says it belongs to a play.
    static void clearStaticData();
};
