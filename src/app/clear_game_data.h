// Leaving a play: what it has left in the shared state is forgotten, so that nothing of it acts in the next
// one.
#pragma once

class ClearGameData {
public:
    // Who calls this has cleared the stage.
    static void clearStaticData();
};
