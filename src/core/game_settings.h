// Colours of parts of the map, by name, and the length of the game's log.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <unordered_map>

class GameSettings {
public:
    static void setDefaultComponentColours();
    static void setColours(const Text& key, unsigned colour) { colours[key] = colour; }
    // 0 without one.
    static unsigned getColour(const Text& key);

    static inline OfPlay<int> theMaxNumberOfEntriesInGameLog = 0;

    static void clearGameSettings();

private:
    static inline OfPlay<std::unordered_map<Text, unsigned>> colours;
};
