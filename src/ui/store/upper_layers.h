// What the lists of stories ask of the hub.
#pragma once

#include "platform/display.h"

class Case;

namespace UpperLayers {

// The page of a revision, unless `from` has left the stage before its sleuths are read.
void openCasePage(const Text& caseID, const Ref<Display>& from);
// In the tab on show, if it lists stories, or else in the store. Nothing happens without the hub.
void showFoundStories(const std::vector<Ref<Case>>& stories, const Text& searchedText);

} // namespace UpperLayers
