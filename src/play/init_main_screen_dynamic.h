// The start of play: from the loaded story to the case screen with all that the player knows at the
// beginning. A new play runs its intro script and begins its first chapter on the way.
#pragma once

#include "platform/object.h"

class CurrentCase;

class InitMainScreenDynamic {
public:
    // Downloads the story, which ends in `intializeGame`.
    static void initFromLoaderUtility(const Ref<CurrentCase>& story);
    // Also after the story was loaded again. Entered before an earlier start has come to its end, it only
    // builds the case screen anew, and that start goes on there.
    static void intializeGame();
};
