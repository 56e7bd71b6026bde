// Opening a story's page: from its cover, from its row in a list, or as soon as the hub is shown.
#pragma once

#include "platform/display.h"

// Why the page opens.
enum class Visit {
    look, // the player has clicked the story
    // The game was started with the id of this story. If the story is free or paid for, the page usually
    // opens as if the player had already clicked its Play button.
    play,
    authorTip // the player has just finished the story, and can give its author a tip
};

// Downloads the sleuths that the story provides, and then opens the story's page. `caseID` is the id of the
// revision (the version of the story) to show. The page doesn't open if `from` has left the stage before the
// download has ended.
void openCasePage(const Text& caseID, const Ref<Display>& from, Visit visit = Visit::look);
