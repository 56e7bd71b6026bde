// What a player can set, one row for each. The server has the other half, in server/player_settings.h.
#pragma once

#include "account/texts.h"
#include "core/user_dellbrine_settings.h"

#include <array>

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

inline constexpr auto playerSettings = [] {
    using Set = UserDellbrineSettings;
    using In = PlayerSetting::Section;
    using Anew = PlayerSetting::DrawnAnew;
    return std::to_array<PlayerSetting>({
        {&Set::ShowToolTips, "inputToolTipsState", "showTooltips", In::notifications, TextIDs::ShowToolTips,
         Anew::nothing, "showToolTips"},
        {&Set::ShowNeighbourhoods, "inputNeighbourhoodFilterState", "showNeighbourhoods", In::map,
         TextIDs::DisplayNeighbourhood, Anew::map},
        {&Set::largeText, "inputLargeText", "large_text", In::language, TextIDs::LargeText, Anew::screens,
         "largeText"},
        {&Set::ShowScripts, "inputShowScripts", "showScripts", In::authors, TextIDs::DisplayScripts},
        // These have controls of their own.
        {&Set::locMarkerSize, "inputLocMarkerSize", "locMarkerSize", In::none, {}, Anew::map},
        {&Set::musicMute, "inputMusicMute", "musicMute"},
        {&Set::soundMute, "inputSoundMute", "soundMute"},
        {&Set::voMute, "inputVoMute", "voMute"},
        {&Set::voConvoMute, "inputVoConvoMute", "voConvoMute"},
        {&Set::storedMusicVolume, "inputMusicVolume", "musicVolume"},
        {&Set::storedSoundVolume, "inputSoundVolume", "soundVolume"},
        {&Set::storedVoVolume, "inputVoVolume", "voVolume"},
        {&Set::storedVoConvoVolume, "inputVoConvoVolume", "voConvoVolume"},
    });
}();
