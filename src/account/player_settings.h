// What a player can set, one row for each: a new one needs nothing more on this side but its words. The
// server has the other half, in server/player_settings.h.
#pragma once

#include "account/texts.h"
#include "core/user_dellbrine_settings.h"

struct PlayerSetting {
    // Of the settings screen. What is a yes or no gets a check box there.
    enum class Section { none, notifications, map, language, authors };
    enum class DrawnAnew { nothing, map, screens };

    int UserDellbrineSettings::*field;
    const char *sent, *loaded; // its names in the call that saves it, and in the user's data
    Section section = Section::none;
    TextID label = {};
    DrawnAnew drawnAnew = DrawnAnew::nothing; // after a change, in a play
    const char* answered = nullptr;           // where the answer to a save has a name of its own
};

inline constexpr PlayerSetting playerSettings[] = {
    {&UserDellbrineSettings::ShowToolTips, "inputToolTipsState", "showTooltips",
     PlayerSetting::Section::notifications, TextIDs::ShowToolTips, PlayerSetting::DrawnAnew::nothing,
     "showToolTips"},
    {&UserDellbrineSettings::ShowNeighbourhoods, "inputNeighbourhoodFilterState", "showNeighbourhoods",
     PlayerSetting::Section::map, TextIDs::DisplayNeighbourhood, PlayerSetting::DrawnAnew::map},
    {&UserDellbrineSettings::largeText, "inputLargeText", "large_text", PlayerSetting::Section::language,
     TextIDs::LargeText, PlayerSetting::DrawnAnew::screens, "largeText"},
    {&UserDellbrineSettings::ShowScripts, "inputShowScripts", "showScripts", PlayerSetting::Section::authors,
     TextIDs::DisplayScripts},
    // These have controls of their own.
    {.field = &UserDellbrineSettings::locMarkerSize,
     .sent = "inputLocMarkerSize",
     .loaded = "locMarkerSize",
     .drawnAnew = PlayerSetting::DrawnAnew::map},
    {&UserDellbrineSettings::musicMute, "inputMusicMute", "musicMute"},
    {&UserDellbrineSettings::soundMute, "inputSoundMute", "soundMute"},
    {&UserDellbrineSettings::voMute, "inputVoMute", "voMute"},
    {&UserDellbrineSettings::voConvoMute, "inputVoConvoMute", "voConvoMute"},
    {&UserDellbrineSettings::storedMusicVolume, "inputMusicVolume", "musicVolume"},
    {&UserDellbrineSettings::storedSoundVolume, "inputSoundVolume", "soundVolume"},
    {&UserDellbrineSettings::storedVoVolume, "inputVoVolume", "voVolume"},
    {&UserDellbrineSettings::storedVoConvoVolume, "inputVoConvoVolume", "voConvoVolume"},
};
