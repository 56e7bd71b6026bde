// All settings that the player can change, one row for each. The server has a table of the same settings, in
// server/player_settings.h.
#pragma once

#include "account/texts.h"
#include "core/user_dellbrine_settings.h"

#include <array>

struct PlayerSetting {
    // The sections of the settings screen that have check boxes for rows of this table. `none`: the setting
    // has no check box there.
    enum class Section { none, notifications, map, language, authors };
    enum class Redraw { nothing, map, screens };

    int UserDellbrineSettings::*field;
    const char *sent, *loaded; // names of the setting in the call that saves it, and in the user's data
    Section section = Section::none;
    TextID label = {};
    Redraw redraw = Redraw::nothing; // what must be redrawn in a play after a change
    const char* answered = nullptr;  // name in the answer to a save, if that isn't `loaded`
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
        // The settings screen has other controls for these settings.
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
