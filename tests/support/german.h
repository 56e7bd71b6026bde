// Finds English texts that are left in a German game.
#pragma once

#include "platform/display.h"

#include <set>
#include <string>

// Returns all texts that are printed on a display.
std::set<std::string> textsOn(const Ref<Display>& display);

// Returns the English words in these texts, each in a line with its text: words that the game's English texts
// have, and its German ones don't. Words of stories and detectives don't count, because they can be in any
// language.
std::string englishAmong(const std::set<std::string>& texts);

// Replaces each letter in the texts of the current story with an x. Otherwise `englishAmong` would overlook
// English words of the game that are also in the story. Call this after the texts have arrived, and before
// anything is shown of them.
void hideWordsOfStory();
