// The calls about accounts: a guest becomes somebody with a name, logs in, and changes what the account says.
#pragma once

#include "core/base_server.h"

// What a guest has is the account's from then on. So all that was changed before has to be saved first.
class WayIntoAccount : public BaseServer {
protected:
    WayIntoAccount(const char* phpFile, const char* systemCall) : BaseServer(phpFile, systemCall) {
        waitsForSaves = true;
        sendsResult = false;
    }
};

// Registers an account. Result -5: the name is taken; -6: the e-mail address is in use. With autoLogin "1"
// the answer brings the new session, as `userID` and `accessToken`; the guest's own stays as it is.
class SvrNewUserAccount : public WayIntoAccount {
public:
    SvrNewUserAccount() : WayIntoAccount("login/registerClicked.php", "checkRegister") {}
    void build(const Text& tempID, const Text& username, const Text& email, const Text& password,
               const Text& autoLogin = "0");

    Text Username, Password; // as they were sent
};

// The answer of both logins is for `takeSession`. Result -3: the account has not been confirmed yet.
class SvrMainLogin : public WayIntoAccount {
public:
    SvrMainLogin() : WayIntoAccount("login/loginClicked.php", "checkLogin") {}
    void build(const Text& username, const Text& password);
};

class SvrFacebookLogin : public WayIntoAccount {
public:
    SvrFacebookLogin() : WayIntoAccount("login/facebookLogin.php", "facebookLogin") {}
    void build(const Text& facebookID, const Text& email, const Text& firstName, const Text& lastName);
};

// The session that a login's answer brings becomes the player's, also for the next launch. False when it
// brings none; then nothing has changed. The user's records are still those of before.
bool takeSession(const Answer& answer);

// Asks for a mail that helps the player back in. Result -2: the server doesn't know the address.
class SvrForgotPassword : public BaseServer {
public:
    SvrForgotPassword() : BaseServer("login/sendClicked.php", "checkForgotPassword") {}
    void build(const Text& email);
};

// Links the account to one of the social network, and removes that link. The user's record stays as it is.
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

// What a save of the account tells. An empty text changes nothing.
struct AccountChanges {
    // Changes nothing: the choices are those of the user's record.
    AccountChanges();

    Text emailCurrent, emailNew, emailNewVerify;
    Text passwordCurrent, passwordNew, passwordNewVerify;
    Text nameFirst, nameLast, alias;
    Text countryID, stateProvinceID;
    int showOnlyAlias, showBirthday, hideYear, infoPublic, emailSubscription;
};

// Calls back when the user's record has been read anew. `Message` holds a key for each part that was stored
// or refused: "emailSuccess", "PasswordFail" and the like.
class UserAccountUpdate : public BaseServer {
public:
    UserAccountUpdate() : BaseServer("user/userAccountUpdate.php", "accountUpdate") {}
    void build(const AccountChanges& changes);

private:
    void serverResponse(Answer& answer) override;
    void recordArrived(const Ref<Answer>& answer);
    void recordLost() { whenLost(); }
};
