// Whether a game in German says everything in German.
#pragma once

#include "platform/display.h"

#include <set>
#include <string>

// All that can be read on a display, text by text.
std::set<std::string> textsOn(const Ref<Display>& display);

// Each word in them that is in the game's English texts and not in its German ones, with the text that has
// it. The words of stories and of what tells of them may be in any language.
std::string englishAmong(const std::set<std::string>& texts);

// From now on the story in play has x for every letter, so that its words hide none of the game's. Call it
// when its texts have come, and before anything is made of them.
void hideWordsOfStory();
