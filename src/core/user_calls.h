// Server calls for accounts: they create a guest, load and save profiles, and note which play was continued
// last.
#pragma once

#include "core/call_for_user.h"
#include "platform/storage.h"

class User;
class UserProfile;

// Returns another player's account, such as that of a friend or an author, from a row that the server has
// sent.
Ref<User> otherUserOf(const Json& row);

// Returns the JSON object in the answer's variable `name`. Returns a missing value if there is no such
// object, as after a refusal. Never throws an Error: the call would then count as lost, and its callback
// wouldn't run.
Json recordIn(const Answer& answer, const char* name);

// Creates a guest account. The guest becomes the current user, and stays logged in when the game is started
// again.
class SvrGuestUserInit : public BaseServer {
public:
    SvrGuestUserInit() : BaseServer("init/createTempUser.php", "createNewTempUser") {}

    // Can be set so that no other game on this device creates a guest until this call has ended.
    Ref<DataFolderLock> lock;

private:
    void serverResponse(Answer& answer) override;
};

// Loads the profile of any user:
//
//     make<SvrGetUserProfile>(Callback{this, &LoginDynamic::setProfile}, userID)
//         ->runServerCall({this, &LoginDynamic::profileAnswered});
//
// If the server's answer has a profile, `setProfile` gets it as a UserProfile. `profileAnswered` runs
// afterwards, even if the answer has no profile.
class SvrGetUserProfile : public Repeatable<> {
public:
    SvrGetUserProfile() : Repeatable("user/userProfileGrab.php", "profileGrab") {}
    void build(const Callback& functionToCall, const Text& specifiedUserID);

private:
    void serverResponse(Answer& answer) override;

    Callback functionToCall;
};

// Saves the player's profile. If the answer contains the saved profile, `takeEcho` stores it in
// `Global::currentUserProfile`.
class SvrEditUserProfile : public CallForUser {
public:
    SvrEditUserProfile() : CallForUser("user/userProfileEdit.php", "profileEdit") {}
    void build(const UserProfile& profile);

private:
    void takeEcho(Answer& answer) override;
};

// Tells the server that the player continues a saved play.
class UserGameLastPlayedUpdate : public Repeatable<> {
public:
    UserGameLastPlayedUpdate() : Repeatable("user/userGameLastPlayedUpdate.php", "gameLastPlayedUpdate") {}
    void build(const Text& caseID, const Text& sleuthID, const Text& caseInstanceID, const Text& userID);
};
