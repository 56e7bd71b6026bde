// Server calls that create an account, log in, change the account, or link it to the social network.
//
//     make<SvrMainLogin>(username, password)->runServerCall({this, &LoginControl::showLoginResult});
//
// After a login, the callback passes the answer to `takeSession`, which starts the new session.
#pragma once

#include "core/base_server.h"

// The base class of calls after which the server may move a guest's data to an account. Such a call waits
// until no save is under way any more, so that the account gets the latest data.
class GuestMergingCall : public BaseServer {
protected:
    GuestMergingCall(const char* phpFile, const char* systemCall) : BaseServer(phpFile, systemCall) {
        waitsForSaves = true;
        sendsResult = false;
    }
};

// Registers an account. Result -5: the name is taken; -6: the e-mail address is in use.
//
// After the registration, the game still treats the player as a guest. To change that, log in with
// SvrMainLogin. If `autoLogin` is "1", the answer also contains a new session, as `userID` and `accessToken`.
class SvrNewUserAccount : public GuestMergingCall {
public:
    SvrNewUserAccount() : GuestMergingCall("login/registerClicked.php", "checkRegister") {}
    void build(const Text& tempID, const Text& username, const Text& email, const Text& password,
               const Text& autoLogin = "0");

    Text Username, Password; // for a login after the registration
};

// Logs in with a user name and a password. SvrFacebookLogin logs in through the social network: the server
// asks the network to whom `facebookToken` belongs. Pass the answer of either call to `takeSession`. Result
// -3: the account hasn't been confirmed yet.
class SvrMainLogin : public GuestMergingCall {
public:
    SvrMainLogin() : GuestMergingCall("login/loginClicked.php", "checkLogin") {}
    void build(const Text& username, const Text& password);
};

class SvrFacebookLogin : public GuestMergingCall {
public:
    SvrFacebookLogin() : GuestMergingCall("login/facebookLogin.php", "facebookLogin") {}
    void build(const Text& facebookID, const Text& facebookToken, const Text& email, const Text& firstName,
               const Text& lastName);
};

// Starts the new session that the answer to a login contains, and stores it for the next launch of the game.
// Returns false, and changes nothing, if the answer contains no session. After a success, load
// `Global::currentUser` again, and if the user has changed, all other records too.
bool takeSession(const Answer& answer);

// Asks the server to help a player who has forgotten the password. Result 1: the server has sent a mail, or
// saved `newPassword`, or the answer's variable `needsPassword` is "1". In the last case, the server can't
// send mails: send the call again with a new password. The answer then contains the player's `username`.
// Result -2: the server doesn't know the e-mail address.
class SvrForgotPassword : public BaseServer {
public:
    SvrForgotPassword() : BaseServer("login/sendClicked.php", "checkForgotPassword") {}
    void build(const Text& email, const Text& newPassword = "");
};

// Links the user's account to an account at the social network. SvrUserFacebookDisconnect removes the link.
// Neither call updates `Global::currentUser`.
class SvrUserFacebookConnect : public BaseServer {
public:
    SvrUserFacebookConnect() : BaseServer("user/facebookAccountConnect.php", "ADDingFB") {}
    void build(const Text& facebookID, const Text& facebookToken);
};

class SvrUserFacebookDisconnect : public BaseServer {
public:
    SvrUserFacebookDisconnect() : BaseServer("user/facebookAccountDisconnect.php", "removeFB") {
        sendsResult = false;
    }
};

// The values that a `UserAccountUpdate` sends. If a new value is an empty text, the server keeps the old one.
struct AccountChanges {
    // Copies the country, the province and the yes-or-no choices (`showOnlyAlias` to `emailSubscription`)
    // from the user's record. A value that you don't change afterwards stays as it is.
    AccountChanges();

    Text emailCurrent, emailNew, emailNewVerify;
    Text passwordCurrent, passwordNew, passwordNewVerify;
    Text nameFirst, nameLast, alias;
    Text countryID, stateProvinceID;
    int showOnlyAlias, showBirthday, hideYear, infoPublic, emailSubscription;
};

// Saves changes of the account, and loads the user's record again. Then runs the callback with the answer to
// the save. The answer's variable `message` can contain words such as "emailSuccess" for what was saved, and
// "PasswordFail" for what was refused.
class UserAccountUpdate : public BaseServer {
public:
    UserAccountUpdate() : BaseServer("user/userAccountUpdate.php", "accountUpdate") {}
    void build(const AccountChanges& changes);

private:
    void serverResponse(Answer& answer) override;
    void recordArrived(const Ref<Answer>& answer);
    void recordLost() { whenLost(); }
};
