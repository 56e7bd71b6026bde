// The calls that open a session and bring its user's records.
#pragma once

#include "core/call_for_user.h"

class User;
class UserProfile;

// A user as others are told of one: an author, a friend, somebody whom the search has found.
Ref<User> otherUserOf(const Json& row);

// The record that a variable carries. Missing when there is none that can be read: the answer's result still
// counts, and a refused one brings none.
Json recordIn(const Answer& answer, const char* name);

// Creates a guest, who is the session's user from then on, also at the next launch.
class SvrGuestUserInit : public BaseServer {
public:
    SvrGuestUserInit() : BaseServer("init/createTempUser.php", "createNewTempUser") {}

private:
    void serverResponse(Answer& answer) override;
};

// Any user's profile. It goes to a call of its own, which comes only with a profile, and before the one that
// runServerCall takes:
//
//     make<SvrGetUserProfile>(Callback{this, &Friends::profileArrived}, userID)->runServerCall();
class SvrGetUserProfile : public Repeatable<> {
public:
    SvrGetUserProfile() : Repeatable("user/userProfileGrab.php", "profileGrab") {}
    void build(const Callback& functionToCall, const Text& specifiedUserID);

private:
    void serverResponse(Answer& answer) override;

    Callback functionToCall;
};

// Saves the player's profile. With result 1 the answer's profile becomes the session's.
class SvrEditUserProfile : public CallForUser {
public:
    SvrEditUserProfile() : CallForUser("user/userProfileEdit.php", "profileEdit") {}
    void build(const UserProfile& profile);

private:
    void takeEcho(Answer& answer) override;
};

// Notes that the player goes on with a saved play.
class UserGameLastPlayedUpdate : public Repeatable<> {
public:
    UserGameLastPlayedUpdate() : Repeatable("user/userGameLastPlayedUpdate.php", "gameLastPlayedUpdate") {}
    void build(const Text& caseID, const Text& sleuthID, const Text& caseInstanceID, const Text& userID);
};
