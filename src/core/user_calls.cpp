#include "core/user_calls.h"

#include "core/columns.h"
#include "core/global.h"
#include "core/json_rows.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "core/user_dellbrine_settings.h"
#include "core/user_profile.h"

namespace {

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
    // What others may see, and what the user wants to get.
    {"aliasname", &User::Alias},
    {"showAlias", &User::ShowAsAlias},
    {"publicInfo", &User::InfoPublic},
    {"showBirthday", &User::ShowBirthday},
    {"hideYear", &User::HideYearOfBirth},
    {"emailSubscription", &User::EmailSubscription},
};

constexpr Column<User> otherUserColumns[] = {
    {"userID", &User::UserID},
    {"userName", &User::Username},
    {"aliasName", &User::Alias},
    {"firstName", &User::FirstName},
    {"lastName", &User::LastName},
    {"initials", &User::Initials},
    {"email", &User::Email},
    {"dateOfBirth", &User::DateOfBirth},
    {"cityID", &User::CityID},
    {"countryID", &User::CountryID},
    {"stateProvinceID", &User::StateProvinceID},
};

using Settings = UserDellbrineSettings;
constexpr Column<Settings> settingsColumns[] = {
    {"userID", &Settings::UserID},
    {"keys", &Settings::Keys},
    {"lastPlayed", &Settings::LastPlayed},
    {"officeID", &Settings::OfficeID},
    // Display.
    {"locMarkerSize", &Settings::locMarkerSize},
    {"showNeighbourhoods", &Settings::ShowNeighbourhoods},
    {"maximizeDisplay", &Settings::MaximizeLocationDisplay},
    {"showScripts", &Settings::ShowScripts},
    // Sound.
    {"musicMute", &Settings::musicMute},
    {"soundMute", &Settings::soundMute},
    {"voMute", &Settings::voMute},
    {"voConvoMute", &Settings::voConvoMute},
    {"musicVolume", &Settings::storedMusicVolume},
    {"soundVolume", &Settings::storedSoundVolume},
    {"voVolume", &Settings::storedVoVolume},
    {"voConvoVolume", &Settings::storedVoConvoVolume},
};

// Three more, which the user's data and the answer to a save spell apart.
constexpr Column<Settings> loadedColumns[] = {
    {"maxSleuths", &Settings::MaximumSleuths},
    {"large_text", &Settings::largeText},
    {"showTooltips", &Settings::ShowToolTips},
};
constexpr Column<Settings> savedColumns[] = {
    {"maximumSleuths", &Settings::MaximumSleuths},
    {"largeText", &Settings::largeText},
    {"showToolTips", &Settings::ShowToolTips},
};

constexpr Column<UserProfile> profileColumns[] = {
    {"userid", &UserProfile::UserID},
    {"gender", &UserProfile::Gender},
    {"description", &UserProfile::Description},
    {"sleuthtodisplay", &UserProfile::SleuthToDisplay},
    {"profilepicture", &UserProfile::ProfilePicture},
    // Pages elsewhere.
    {"twitter", &UserProfile::Twitter},
    {"facebook", &UserProfile::Facebook},
    {"tumblr", &UserProfile::Tumblr},
    {"linkedin", &UserProfile::Linkedin},
    {"youtube", &UserProfile::YouTube},
    {"instagram", &UserProfile::Instagram},
    {"pinterest", &UserProfile::Pinterest},
    {"amazon", &UserProfile::Amazon},
    {"goodreads", &UserProfile::GoodReads},
};

// The record that a variable carries. Missing when there is none that can be read: the answer's result still
// counts, and a refused one brings none.
Json recordIn(const Answer& answer, const char* name) {
    try {
        Json record = answer.json(name);
        return record.isObject() ? record : Json();
    } catch (const Error&) {
        return {};
    }
}

void takeSettings(const Json& row, std::span<const Column<Settings>> ownColumns) {
    Settings& settings = *Global::currentUserSettings;
    readRow(row, settings, settingsColumns);
    readRow(row, settings, ownColumns);
    if (int shows = settings.ShowNeighbourhoods; shows == 0 || shows == 1)
        Global::DisplayNeighbourhoods = shows;
}

void takeUserData(const Json& row) {
    if (Text id = row["userID"].text(); !id.empty()) Global::currentUserID = id;
    Global::currentUser = recordOf(row, userColumns);
    Global::currentUser->hasPassword = row["hasPassword"].number() == 1;
    Global::currentUserSettings = make<Settings>();
    takeSettings(row, loadedColumns);
}

} // namespace

Ref<User> otherUserOf(const Json& row) { return recordOf(row, otherUserColumns); }

void SvrGuestUserInit::serverResponse(Answer& answer) {
    const Text id = answer["userTempID"], token = answer["accessToken"];
    // A refused guest takes no session's place.
    if (!id.empty() && !token.empty()) {
        Global::currentUserID = id;
        Global::currentAccessToken = token;
        LocalStorage::setTempID(id);
        LocalStorage::setAccessToken(token);
        LocalStorage::setIsTemp(true);
        LocalStorage::setIPAdress(answer["ipAddress"]);
    }
    BaseServer::serverResponse(answer);
}

Variables UserDataGrab::variables() const {
    return {{"inputUserID", Global::currentUserID}, {"ipAddress", LocalStorage::getIPAddress()}};
}

void UserDataGrab::takeRows(Answer& answer) {
    if (Json row = recordIn(answer, "userData"); !row.isMissing()) takeUserData(row);
}

void SvrGetUserProfile::build(const Call& whoWantsIt, const Text& specifiedUserID) {
    sendsResult = false;
    functionToCall = whoWantsIt;
    sent = {{"specifiedUserID", specifiedUserID}};
}

void SvrGetUserProfile::serverResponse(Answer& answer) {
    if (Json row = recordIn(answer, "userProfile"); answer.result() == 1 && !row.isMissing())
        functionToCall(recordOf(row, profileColumns));
    BaseServer::serverResponse(answer);
}

void SvrEditUserProfile::build(const UserProfile& profile) {
    sendsResult = false;
    saves = "profile";
    sent = {{"Description", profile.Description},
            {"Facebook", profile.Facebook},
            {"Gender", profile.Gender},
            {"Instagram", profile.Instagram},
            {"Linkedin", profile.Linkedin},
            {"YouTube", profile.YouTube},
            {"Pinterest", profile.Pinterest},
            {"Tumblr", profile.Tumblr},
            {"Twitter", profile.Twitter},
            {"Amazon", profile.Amazon},
            {"GoodReads", profile.GoodReads},
            {"SleuthToDisplay", profile.SleuthToDisplay},
            {"ProfilePicture", profile.ProfilePicture}};
}

void SvrEditUserProfile::takeEcho(Answer& answer) {
    if (Json row = recordIn(answer, "userProfile"); answer.result() == 1 && !row.isMissing())
        Global::currentUserProfile = recordOf(row, profileColumns);
}

void UserGameSettingsUpdate::build(const UserDellbrineSettings& settings) {
    saves = "settings";
    sent = {{"inputNeighbourhoodFilterState", settings.ShowNeighbourhoods},
            {"inputToolTipsState", settings.ShowToolTips},
            {"inputMaximizeDisplay", 0},
            {"inputLocMarkerSize", settings.locMarkerSize},
            {"inputShowScripts", settings.ShowScripts},
            {"inputMusicMute", settings.musicMute},
            {"inputSoundMute", settings.soundMute},
            {"inputVoMute", settings.voMute},
            {"inputVoConvoMute", settings.voConvoMute},
            {"inputLargeText", settings.largeText},
            {"inputMusicVolume", settings.storedMusicVolume},
            {"inputSoundVolume", settings.storedSoundVolume},
            {"inputVoVolume", settings.storedVoVolume},
            {"inputVoConvoVolume", settings.storedVoConvoVolume}};
}

void UserGameSettingsUpdate::takeEcho(Answer& answer) {
    for (const Json& row : rowsOf(answer.json("userSettings"))) takeSettings(row, savedColumns);
}

void UserGameLastPlayedUpdate::build(const Text& caseID, const Text& sleuthID, const Text& caseInstanceID,
                                     const Text& userID) {
    sent = {{"caseID", caseID},
            {"inputSleuthID", sleuthID},
            {"caseInstanceID", caseInstanceID},
            {"inputUserID", userID}};
}
