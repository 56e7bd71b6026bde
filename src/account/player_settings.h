// A table of all settings that the player can change on the settings screen, except the language of the
// story. The server has a table of its own, in server/player_settings.h.
#pragma once

#include "account/texts.h"
#include "core/user_dellbrine_settings.h"

#include <array>

struct PlayerSetting {
    // The section of the settings screen that has a check box for the setting. `none` if `SettingsContent`
    // adds the setting's controls itself.
    enum class Section { none, notifications, map, language, authors };
    enum class Redraw { nothing, map, screens };

    int UserDellbrineSettings::*field;
    // The names of the setting in the call that saves it, and in the user's data.
    const char *sent, *loaded;
    Section section = Section::none;
    TextID label = {};
    Redraw redraw = Redraw::nothing; // what must be redrawn in a play after a change
    // The name of the setting in the server's answer to a save. Null if this name is the same as `loaded`.
    const char* answered = nullptr;
};

inline constexpr auto playerSettings = [] {
    using Set = UserDellbrineSettings;
    using In = PlayerSetting::Section;
    using Redraw = PlayerSetting::Redraw;
    return std::to_array<PlayerSetting>({
        {&Set::ShowToolTips, "inputToolTipsState", "showTooltips", In::notifications, TextIDs::ShowToolTips,
         Redraw::nothing, "showToolTips"},
        {&Set::ShowNeighbourhoods, "inputNeighbourhoodFilterState", "showNeighbourhoods", In::map,
         TextIDs::DisplayNeighbourhood, Redraw::map},
        {&Set::largeText, "inputLargeText", "large_text", In::language, TextIDs::LargeText, Redraw::screens,
         "largeText"},
        {&Set::ShowScripts, "inputShowScripts", "showScripts", In::authors, TextIDs::DisplayScripts},
        {&Set::locMarkerSize, "inputLocMarkerSize", "locMarkerSize", In::none, {}, Redraw::map},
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
