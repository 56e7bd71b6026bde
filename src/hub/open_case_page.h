// Opening a story's page: from its cover, from its row in a list, or as soon as the hub is shown.
#pragma once

#include "platform/display.h"

// Why the page opens: to look at the story, to play it, or to ask for a tip for its author after a play.
// `play` and `authorTip` are only for the page that opens together with the hub. The id of its story is in
// `Global::caseToLoad`, which is emptied when the page opens.
enum class Visit { look, play, authorTip };

// Downloads the sleuths that the story provides, and then opens the story's page. `caseID` is the id of a
// revision. The page doesn't open if `from` has left the stage before the download has ended.
void openCasePage(const Text& caseID, const Ref<Display>& from, Visit visit = Visit::look);
