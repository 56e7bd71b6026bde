// The settings that the game saves on the server for each player. A setting has several names, because
// requests, answers and the user's data can use different ones. The game's own table is in
// src/account/player_settings.h.
#pragma once

namespace server {

struct PlayerSetting {
    const char *variable, *kept; // names in the request that saves the setting, and in the user's data
    int initial, most;           // value for a new player, and largest value; the smallest is 0
    const char* answered = kept; // name in the answer to the request that saves the setting
};

inline constexpr PlayerSetting playerSettings[] = {
    {"inputNeighbourhoodFilterState", "showNeighbourhoods", 1, 1},
    {"inputToolTipsState", "showTooltips", 1, 1, "showToolTips"},
    {"inputMaximizeDisplay", "maximizeDisplay", 0, 1},
    // New players get the largest markers on maps, because a finger can hit them. Players easily overlook
    // markers of the automatic size (0).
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
