// What a user sets in the game's settings.
#include "server/accounts.h"
#include "server/calls/calls.h"

namespace server {

namespace {

constexpr struct {
    const char *variable, *kept;
    int most;
} settingValues[] = {
    {"inputNeighbourhoodFilterState", "showNeighbourhoods", 1},
    {"inputToolTipsState", "showTooltips", 1},
    {"inputMaximizeDisplay", "maximizeDisplay", 1},
    {"inputLocMarkerSize", "locMarkerSize", 5},
    {"inputShowScripts", "showScripts", 1},
    {"inputLargeText", "large_text", 1},
    {"inputMusicMute", "musicMute", 1},
    {"inputSoundMute", "soundMute", 1},
    {"inputVoMute", "voMute", 1},
    {"inputVoConvoMute", "voConvoMute", 1},
    {"inputMusicVolume", "musicVolume", 10},
    {"inputSoundVolume", "soundVolume", 10},
    {"inputVoVolume", "voVolume", 10},
    {"inputVoConvoVolume", "voConvoVolume", 10},
};

bool isNumberUpTo(const std::string& text, int most) {
    for (int number = 0; number <= most; ++number)
        if (text == std::to_string(number)) return true;
    return false;
}

FormVariables gameSettingsUpdate(const Request& request) {
    Record settings = settingsOf(request.store, request["userID"]);
    for (const auto& [variable, kept, most] : settingValues) {
        settings[kept] = request[variable];
        if (!isNumberUpTo(settings[kept], most))
            throw Refused(std::string(variable) + " is out of range.", 0, {{"userSettings", "[]"}});
    }
    request.store.save("settings", request["userID"], "", settings);
    settings["userID"] = request["userID"];
    // This answer spells three names in its own way.
    for (auto [kept, own] : {std::pair{"maxSleuths", "maximumSleuths"},
                             {"showTooltips", "showToolTips"},
                             {"large_text", "largeText"}})
        settings.emplace(own, settings.extract(kept).mapped());
    return {{"userSettings", jsonTextsOf({settings})}};
}

constexpr Operation operations[] = {
    {"user/userGameSettingsUpdate.php", "gameSettingsUpdate", Session::user, gameSettingsUpdate},
};

} // namespace

constinit const std::span<const Operation> settingOperations = operations;

} // namespace server
