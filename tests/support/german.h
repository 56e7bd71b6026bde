// Finds English texts that are left in a German game.
#pragma once

#include "platform/display.h"

#include <set>
#include <string>

std::set<std::string> textsOn(const Ref<Display>& display);

// Looks for English in the texts of a German game. Returns an empty text if there is none, and otherwise a
// line for each of these:
// - a word that is in the game's English texts, but not in its German ones
// - a whole text that the server should have translated, such as the name of a country
//
// Doesn't report words that are also in the texts of stories or detectives, because those can be in any
// language. Doesn't report words from a text with a web address either.
std::string englishAmong(const std::set<std::string>& texts);

// Makes the words of the current story unreadable: "Search the room" becomes "xxxxxx xxx xxxx". Without this,
// `englishAmong` wouldn't report a button that says "Search" in a German game, because it ignores words that
// are also in the story.
//
// Call this when the story's texts have arrived, but before the game shows any of them.
void hideWordsOfStory();
