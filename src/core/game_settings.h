// Colours for rooms and doors on the map, by name, and a limit for the length of the game's log. No screen
// uses them.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <unordered_map>

class GameSettings {
public:
    static void setDefaultComponentColours();
    static void setColours(const Text& key, unsigned colour) { colours[key] = colour; }
    // Returns 0 if there is no colour with that name.
    static unsigned getColour(const Text& key);

    static inline OfPlay<int> theMaxNumberOfEntriesInGameLog = 0;

    static void clearGameSettings();

private:
    static inline OfPlay<std::unordered_map<Text, unsigned>> colours;
};
