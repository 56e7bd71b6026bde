/*
 * Builds the requests for accounts and turns the answers into records. Each `build` puts the
 * variables into `sent`; when the answer comes, `recordIn` takes the JSON object out of it, and a
 * column table maps its keys to fields. Results are stored or handed over before the base class
 * finishes the call, so that later handlers find them in place.
 */
#include "core/user_calls.h"

#include "core/columns.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "core/user_profile.h"

namespace {

// What isn't listed here, such as `FacebookID`, `hasPassword` and the player's choices, isn't read
// for other users and keeps the default of a new `User`.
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

// The keys here are in lower case, unlike the names that `SvrEditUserProfile::build` sends. A new
// field needs a line in both lists: without one here, it would be lost as soon as the answer to a
// save replaces the current profile.
constexpr Column<UserProfile> profileColumns[] = {
    {"userid", &UserProfile::UserID},
    {"gender", &UserProfile::Gender},
    {"description", &UserProfile::Description},
    {"sleuthtodisplay", &UserProfile::SleuthToDisplay},
    {"profilepicture", &UserProfile::ProfilePicture},
    // The player's names on other websites.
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

} // namespace

Json recordIn(const Answer& answer, const char* name) {
    try {
        Json record = answer.json(name);
        // An array or a plain value counts as missing too, so callers need only check `isMissing`.
        return record.isObject() ? record : Json();
    } catch (const Error&) {
        return {};
    }
}

Ref<User> otherUserOf(const Json& row) { return recordOf(row, otherUserColumns); }

void SvrGuestUserInit::serverResponse(Answer& answer) {
    const Text id = answer["userTempID"], token = answer["accessToken"];
    // Keep the current session if the answer has no id or no token. The server has refused to create a guest
    // in that case.
    if (!id.empty() && !token.empty()) {
        Global::currentUserID = id;
        Global::currentAccessToken = token;
        LocalStorage::storeGuest(id, token, answer["ipAddress"]);
    }
    // This runs for a refusal too, so the call ends either way. After a success, the new id and
    // token are already in force by now.
    BaseServer::serverResponse(answer);
}

void SvrGetUserProfile::build(const Callback& callback, const Text& specifiedUserID) {
    sendsResult = false;
    functionToCall = callback;
    sent = {{"specifiedUserID", specifiedUserID}};
}

void SvrGetUserProfile::serverResponse(Answer& answer) {
    // Both checks are needed: an answer with another result gives no profile, even if it contains
    // an object. `functionToCall` then doesn't run, but the base class still ends the call.
    if (Json row = recordIn(answer, "userProfile"); answer.result() == 1 && !row.isMissing())
        functionToCall(recordOf(row, profileColumns));
    BaseServer::serverResponse(answer);
}

void SvrEditUserProfile::build(const UserProfile& profile) {
    // Every field except `UserID` is sent, whether it has changed or not. Pass a complete profile,
    // not just the changes.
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

// Stores a new record instead of changing the old one, so a `Ref` taken earlier still shows the
// profile from before the save. After a refusal, the current profile stays.
void SvrEditUserProfile::takeEcho(Answer& answer) {
    if (Json row = recordIn(answer, "userProfile"); answer.result() == 1 && !row.isMissing())
        Global::currentUserProfile = recordOf(row, profileColumns);
}

void UserGameLastPlayedUpdate::build(const Text& caseID, const Text& sleuthID, const Text& caseInstanceID,
                                     const Text& userID) {
    // The user is the caller's choice; `Global::currentUserID` isn't consulted here.
    sent = {{"caseID", caseID},
            {"inputSleuthID", sleuthID},
            {"caseInstanceID", caseInstanceID},
            {"inputUserID", userID}};
}
