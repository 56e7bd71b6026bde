// The way to a story's page: from its cover, from its row, or as soon as the hub is shown.
#pragma once

#include "platform/display.h"

// What brings the player to the page: its story, a play of it, or the words with which the author sees the
// player off. The last two are for the story of Global::caseToLoad, which is done with then.
enum class Visit { look, play, authorTip };

// Opens the page of a revision once the sleuths that its story provides are read, unless `from` has left the
// stage by then.
void openCasePage(const Text& caseID, const Ref<Display>& from, Visit visit = Visit::look);
