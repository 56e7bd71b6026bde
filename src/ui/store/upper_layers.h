// Functions that the lists of stories call, but that only a higher layer can provide.
// hub/for_lower_layers.cpp defines them.
#pragma once

#include "platform/display.h"

class Case;

namespace UpperLayers {

// Opens a story's page, after loading the sleuths that the story provides. `caseID` is the id of the revision
// to show. `from` is the display that the player has clicked. If `from` leaves the stage during the loading,
// the page doesn't open.
void openCasePage(const Text& caseID, const Ref<Display>& from);
// Shows the stories that a search has found: in the library if that is open, otherwise in the store. Does
// nothing if the hub isn't on the screen.
void showFoundStories(const std::vector<Ref<Case>>& stories, const Text& searchedText);

} // namespace UpperLayers
