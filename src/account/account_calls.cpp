/*
 * Fills in what the account calls send, and handles the answers to logins and account changes.
 * Each `build` puts its values into `sent` under the names of the server's fields. After a login,
 * `takeSession` stores the new user id and token and makes them the current ones. After an account
 * change, `UserAccountUpdate` holds the answer back until the user's record has been loaded again.
 */
#include "account/account_calls.h"

#include "account/session_user.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "core/user_calls.h"

void SvrNewUserAccount::build(const Text& tempID, const Text& username, const Text& email,
                              const Text& password, const Text& autoLogin) {
    Username = username;
    Password = password;
    sent = {{"tempID", tempID},
            {"username", username},
            {"email", email},
            {"password", password},
            {"autoLogin", autoLogin}};
}

void SvrMainLogin::build(const Text& username, const Text& password) {
    sent = {{"username", username}, {"email", ""}, {"password", password}};
}

void SvrFacebookLogin::build(const Text& facebookID, const Text& facebookToken, const Text& email,
                             const Text& firstName, const Text& lastName) {
    sent = {{"facebookID", facebookID},
            {"facebookToken", facebookToken},
            {"email", email},
            {"firstName", firstName},
            {"lastName", lastName}};
}

bool takeSession(const Answer& answer) {
    const Text id = answer["userID"], token = answer["accessToken"];
    // All checks come before the first change. With result 1 and a `userID` but an empty
    // `accessToken`, the old session stays as it was.
    if (answer.result() <= 0 || id.empty() || token.empty()) return false;
    LocalStorage::storeAccount(id, token, answer["username"]);
    Global::currentAccessToken = token;
    Global::currentUserID = id;
    supersede(Life::session);
    return true;
}

void SvrForgotPassword::build(const Text& email, const Text& newPassword) {
    sendsResult = false;
    sent = {{"email", email}, {"passwordNew", newPassword}};
}

void SvrUserFacebookConnect::build(const Text& facebookID, const Text& facebookToken) {
    sendsResult = false;
    sent = {{"facebookID", facebookID}, {"facebookToken", facebookToken}};
}

// The user's record must be loaded already. The yes-or-no choices are numbers, which can't be left
// empty like a text to keep the old value, so they start with the present ones.
AccountChanges::AccountChanges() {
    const User& user = *Global::currentUser;
    countryID = user.CountryID;
    stateProvinceID = user.StateProvinceID;
    showOnlyAlias = user.ShowAsAlias;
    showBirthday = user.ShowBirthday;
    hideYear = user.HideYearOfBirth;
    infoPublic = user.InfoPublic;
    emailSubscription = user.EmailSubscription;
}

void UserAccountUpdate::build(const AccountChanges& changes) {
    saves = "account";
    sent = {{"inputUserID", Global::currentUserID},
            {"emailCurrent", changes.emailCurrent},
            {"emailNew", changes.emailNew},
            {"emailNewVerify", changes.emailNewVerify},
            {"passwordCurrent", changes.passwordCurrent},
            {"passwordNew", changes.passwordNew},
            {"passwordNewVerify", changes.passwordNewVerify},
            {"nameFirst", changes.nameFirst},
            {"nameLast", changes.nameLast},
            {"alias", changes.alias},
            {"showOnlyAlias", changes.showOnlyAlias},
            {"dateOfBirth", ""},
            {"showBirthday", changes.showBirthday},
            {"hideYear", changes.hideYear},
            {"countryID", changes.countryID},
            {"stateProvinceID", changes.stateProvinceID},
            {"infoPublic", changes.infoPublic},
            {"emailSubscription", changes.emailSubscription}};
}

void UserAccountUpdate::serverResponse(Answer& answer) {
    auto record = make<UserDataGrab>();
    // If the record can't be loaded, this call reports itself as lost, although the server has
    // already answered the save.
    record->whenLost = {hold(this), &UserAccountUpdate::recordLost};
    record->runServerCall({hold(this), &UserAccountUpdate::recordArrived, Ref<Answer>(&answer)});
}

// Names the base class on purpose: a plain call would run the override above again, which would
// load the record once more, without end.
void UserAccountUpdate::recordArrived(const Ref<Answer>& answer) { BaseServer::serverResponse(*answer); }
