// Opening a story's page: from its cover, from its row in a list, or as soon as the hub is shown.
#pragma once

#include "platform/display.h"

// Why the page opens. `look`: the player has clicked the story. `play`: the game was started with the id of
// this story. `authorTip`: the player has just finished the story, and can give its author a tip. In the last
// two cases, the hub opens the page by itself as soon as the hub is shown. It finds the story's id in
// `Global::caseToLoad`, which is emptied when the page opens.
enum class Visit { look, play, authorTip };

// Downloads the sleuths that the story provides, and then opens the story's page. `caseID` is the id of a
// revision. The page doesn't open if `from` has left the stage before the download has ended.
void openCasePage(const Text& caseID, const Ref<Display>& from, Visit visit = Visit::look);
