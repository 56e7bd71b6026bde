// What a player can set, one row for each. The game has the other half, in src/account/player_settings.h.
#pragma once

namespace server {

struct PlayerSetting {
    const char *variable, *kept; // its names in the call that saves it, and in the user's data
    int usual, most;             // what a new player has, and the largest value; the smallest is 0
    const char* answered = kept; // its name in the answer to a save
};

inline constexpr PlayerSetting playerSettings[] = {
    {"inputNeighbourhoodFilterState", "showNeighbourhoods", 1, 1},
    {"inputToolTipsState", "showTooltips", 1, 1, "showToolTips"},
    {"inputMaximizeDisplay", "maximizeDisplay", 0, 1},
    // Large enough for a finger; the automatic size is easily overlooked.
    {"inputLocMarkerSize", "locMarkerSize", 5, 5},
    {"inputShowScripts", "showScripts", 0, 1},
    {"inputLargeText", "large_text", 0, 1, "largeText"},
    {"inputMusicMute", "musicMute", 0, 1},
    {"inputSoundMute", "soundMute", 0, 1},
    {"inputVoMute", "voMute", 0, 1},
    {"inputVoConvoMute", "voConvoMute", 0, 1},
    {"inputMusicVolume", "musicVolume", 10, 10},
    {"inputSoundVolume", "soundVolume", 10, 10},
    {"inputVoVolume", "voVolume", 10, 10},
    {"inputVoConvoVolume", "voConvoVolume", 10, 10},
};

} // namespace server
