// Answers the call that saves a player's settings.
#include "server/accounts.h"
#include "server/calls/calls.h"
#include "server/player_settings.h"

namespace server {

namespace {

// Compares the text with the decimal form of each number, so an empty text, a sign or a leading
// zero fails: with `most` 2, "2" passes, but "02" and "3" don't.
bool isNumberUpTo(const std::string& text, int most) {
    for (int number = 0; number <= most; ++number)
        if (text == std::to_string(number)) return true;
    return false;
}

FormVariables gameSettingsUpdate(const Request& request) {
    // Entries that `playerSettings` doesn't list keep their values from this record.
    Record settings = settingsOf(request.database, request["userID"]);
    for (const PlayerSetting& setting : playerSettings) {
        settings[setting.kept] = request[setting.variable];
        // Throws before anything is saved, so one bad value leaves all stored settings as they
        // were.
        if (!isNumberUpTo(settings[setting.kept], setting.most))
            throw Refused(std::string(setting.variable) + " is out of range.", 0, {{"userSettings", "[]"}});
    }
    request.database.save("settings", request["userID"], "", settings);
    // Added after saving, like the new names below, so that only the answer has them.
    settings["userID"] = request["userID"];
    // Some settings have other names in this answer than in the database.
    const auto rename = [&](const char* kept, const char* answered) {
        // `extract` returns an empty handle for a missing key, which is then skipped. A setting
        // whose two names are equal is taken out and put back.
        if (auto value = settings.extract(kept)) settings[answered] = value.mapped();
    };
    rename("maxSleuths", "maximumSleuths");
    for (const PlayerSetting& setting : playerSettings) rename(setting.kept, setting.answered);
    return {{"userSettings", jsonTextsOf({settings})}};
}

constexpr Operation operations[] = {
    {"user/userGameSettingsUpdate.php", "gameSettingsUpdate", Session::user, gameSettingsUpdate},
};

} // namespace

constinit const std::span<const Operation> settingOperations = operations;

} // namespace server
