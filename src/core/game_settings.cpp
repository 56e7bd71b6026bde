/*
 * Keeps colours by name for one play, so the defaults must be set again after a clear.
 */
#include "core/game_settings.h"

void GameSettings::setDefaultComponentColours() {
    setColours("room", 0xFF0033);
    setColours("roomHover", 0x0033FF);
    setColours("door", 0xFFCC4E);
}

unsigned GameSettings::getColour(const Text& key) {
    auto known = colours.find(key);
    // A colour stored as 0 looks the same as an unknown name.
    return known == colours.end() ? 0 : known->second;
}

void GameSettings::clearGameSettings() {
    colours.clear();
    theMaxNumberOfEntriesInGameLog = 0;
}
