/*
 * Moves the user's account and settings between the server's answers and the global records.
 * Tables of columns pair the names in a row with fields, and `takeSettings` reads the settings
 * both from a load and from the echo of a save. A load puts new objects in place of the current
 * user and settings, while an echo is written into the settings that exist.
 */
#include "account/session_user.h"

#include "account/player_settings.h"
#include "core/columns.h"
#include "core/global.h"
#include "core/json_rows.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "core/user_calls.h"

namespace {

// `hasPassword` isn't in this table, because `takeUserData` has to turn its number into a truth
// value.
constexpr Column<User> userColumns[] = {
    {"userID", &User::UserID},
    {"username", &User::Username},
    {"firstname", &User::FirstName},
    {"lastname", &User::LastName},
    {"email", &User::Email},
    {"facebookID", &User::FacebookID},
    {"country", &User::CountryID},
    {"stateProvince", &User::StateProvinceID},
    {"ftue_TutorialDialog", &User::FTUE_TutorialDialog},
    // What other players may see, and whether the user gets newsletters.
    {"aliasname", &User::Alias},
    {"showAlias", &User::ShowAsAlias},
    {"publicInfo", &User::InfoPublic},
    {"showBirthday", &User::ShowBirthday},
    {"hideYear", &User::HideYearOfBirth},
    {"emailSubscription", &User::EmailSubscription},
};

// The user's settings that players can't change on the settings screen. `MaximumSleuths` is missing here,
// because its name isn't the same in all answers: `takeSettings` reads it.
using Settings = UserDellbrineSettings;
constexpr Column<Settings> otherColumns[] = {
    {"userID", &Settings::UserID},
    {"keys", &Settings::Keys},
    {"lastPlayed", &Settings::LastPlayed},
    {"officeID", &Settings::OfficeID},
    {"maximizeDisplay", &Settings::MaximizeLocationDisplay},
};

void takeSettings(const Json& row, bool isAnswerToSave) {
    Settings& settings = *Global::currentUserSettings;
    readRow(row, settings, otherColumns);
    readField(row[isAnswerToSave ? "maximumSleuths" : "maxSleuths"], settings.MaximumSleuths);
    // A setting can have one name in a load and another in an echo. ShowToolTips is read from
    // "showTooltips" after a load and from "showToolTips" after a save, while musicMute has no
    // `answered` name and uses "musicMute" for both.
    for (const PlayerSetting& setting : playerSettings)
        readField(row[isAnswerToSave && setting.answered ? setting.answered : setting.loaded],
                  settings.*setting.field);
    // Values other than 0 and 1 leave the game's own flag as it was.
    if (int shows = settings.ShowNeighbourhoods; shows == 0 || shows == 1)
        Global::DisplayNeighbourhoods = shows;
}

void takeUserData(const Json& row) {
    // A row without an id keeps the current one, so the session's user isn't lost.
    if (Text id = row["userID"].text(); !id.empty()) Global::currentUserID = id;
    Global::currentUser = recordOf(row, userColumns);
    Global::currentUser->hasPassword = row["hasPassword"].number() == 1;
    // Starts from a new object, so that no value of the previous settings is carried over.
    // Pointers to the old object don't see the loaded values.
    Global::currentUserSettings = make<Settings>();
    takeSettings(row, false);
}

} // namespace

Variables UserDataGrab::variables() const {
    return {{"inputUserID", Global::currentUserID}, {"ipAddress", LocalStorage::getIPAddress()}};
}

void UserDataGrab::takeRows(Answer& answer) {
    // Without a user record in the answer, the current user and settings stay in place.
    if (Json row = recordIn(answer, "userData"); !row.isMissing()) takeUserData(row);
}

void UserGameSettingsUpdate::build(const UserDellbrineSettings& settings) {
    saves = "settings";
    sent = {{"inputMaximizeDisplay", 0}};
    // Sends every setting of the table, changed or not, so `settings` must be a complete record.
    for (const PlayerSetting& setting : playerSettings)
        sent.emplace_back(setting.sent, settings.*setting.field);
}

void UserGameSettingsUpdate::takeEcho(Answer& answer) {
    if (!answer["userSettings"].isSet()) return; // an answer that refuses the save may have no settings
    for (const Json& row : rowsOf(answer.json("userSettings"))) takeSettings(row, true);
}
