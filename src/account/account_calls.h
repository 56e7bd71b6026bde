// Server calls about accounts: for creating an account, logging in, changing the account, and linking it to
// the social network.
//
//     make<SvrMainLogin>(username, password)->runServerCall({this, &Login::answered});
//
// After a login, the answer goes to `takeSession`.
#pragma once

#include "core/base_server.h"

// The base class of calls with which the server may move a guest's data to an account. They are sent only
// when all changes are saved, so that the account gets everything.
class GuestMergingCall : public BaseServer {
protected:
    GuestMergingCall(const char* phpFile, const char* systemCall) : BaseServer(phpFile, systemCall) {
        waitsForSaves = true;
        sendsResult = false;
    }
};

// Registers an account. Result -5: the name is taken; -6: the e-mail address is in use. If `autoLogin` is
// "1", the answer brings a new session for the account, as `userID` and `accessToken`. The guest's own
// session doesn't change.
class SvrNewUserAccount : public GuestMergingCall {
public:
    SvrNewUserAccount() : GuestMergingCall("login/registerClicked.php", "checkRegister") {}
    void build(const Text& tempID, const Text& username, const Text& email, const Text& password,
               const Text& autoLogin = "0");

    Text Username, Password; // for a login after the registration
};

// Logs in with a user name and a password. SvrFacebookLogin does so through the social network. Pass the
// answer of either call to `takeSession`. Result -3: the account hasn't been confirmed yet.
class SvrMainLogin : public GuestMergingCall {
public:
    SvrMainLogin() : GuestMergingCall("login/loginClicked.php", "checkLogin") {}
    void build(const Text& username, const Text& password);
};

class SvrFacebookLogin : public GuestMergingCall {
public:
    SvrFacebookLogin() : GuestMergingCall("login/facebookLogin.php", "facebookLogin") {}
    void build(const Text& facebookID, const Text& email, const Text& firstName, const Text& lastName);
};

// Starts the session that the answer to a login brings, and stores it for the next launch. Returns false, and
// changes nothing, if the answer brings none. `Global::currentUser` and other records are still the old ones,
// so load them again.
bool takeSession(const Answer& answer);

// Asks the server to send a mail to a player who has forgotten the password. Result -2: the server doesn't
// know the address.
class SvrForgotPassword : public BaseServer {
public:
    SvrForgotPassword() : BaseServer("login/sendClicked.php", "checkForgotPassword") {}
    void build(const Text& email);
};

// Links the user's account to an account at the social network. SvrUserFacebookDisconnect removes the link.
// Neither of them updates `Global::currentUser`.
class SvrUserFacebookConnect : public BaseServer {
public:
    SvrUserFacebookConnect() : BaseServer("user/facebookAccountConnect.php", "ADDingFB") {}
    void build(const Text& facebookID);
};

class SvrUserFacebookDisconnect : public BaseServer {
public:
    SvrUserFacebookDisconnect() : BaseServer("user/facebookAccountDisconnect.php", "removeFB") {
        sendsResult = false;
    }
};

// What a save of the account sends. Empty texts change nothing.
struct AccountChanges {
    // Takes the country and the choices from the user's record, so that a save doesn't change them unless
    // they are set afterwards.
    AccountChanges();

    Text emailCurrent, emailNew, emailNewVerify;
    Text passwordCurrent, passwordNew, passwordNewVerify;
    Text nameFirst, nameLast, alias;
    Text countryID, stateProvinceID;
    int showOnlyAlias, showBirthday, hideYear, infoPublic, emailSubscription;
};

// Saves changes of the account, then loads the user's record again, and then calls back. `Message` has a key
// for each address, password or name that was saved, such as "emailSuccess", and for each part that was
// refused, such as "PasswordFail".
class UserAccountUpdate : public BaseServer {
public:
    UserAccountUpdate() : BaseServer("user/userAccountUpdate.php", "accountUpdate") {}
    void build(const AccountChanges& changes);

private:
    void serverResponse(Answer& answer) override;
    void recordArrived(const Ref<Answer>& answer);
    void recordLost() { whenLost(); }
};
