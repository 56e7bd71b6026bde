// Functions that the lists of stories call, but that only a higher layer can provide.
// hub/for_lower_layers.cpp defines them.
#pragma once

#include "platform/display.h"

class Case;

namespace UpperLayers {

// Loads the sleuths that a story provides, and then opens the story's page. `caseID` is the id of the
// revision to show. `from` is the display that the player has clicked. If it has left the stage before the
// sleuths are loaded, the page doesn't open.
void openCasePage(const Text& caseID, const Ref<Display>& from);
// Shows the stories that a search has found: in the library if that is open, otherwise in the store. Does
// nothing if the hub isn't on the screen.
void showFoundStories(const std::vector<Ref<Case>>& stories, const Text& searchedText);

} // namespace UpperLayers
