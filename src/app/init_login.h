// The login chain: it downloads what the client needs before any user is known, and opens a session without
// asking, the stored one or a new guest's. The player logs in to an account later, from the hub.
#pragma once

#include "platform/object.h"

class Answer;
class DataFolderLock;
class UserProfile;

class InitLogin {
public:
    // The whole chain on a cleared stage, at the start, after logging out, in another language, and after a
    // lost call.
    static void initFromLoaderUtility();
    // From the session on, after a login has stored one. The whole catalogue comes anew, with the theme.
    static void goOnWithNewSession();

private:
    static void runStep(int step);
    static void loadUpLogin();
};

// Opens the session and brings its user's records.
class LoginDynamic : public Object {
public:
    void mainInit();

private:
    void createGuest();
    void guestCreated(const Ref<DataFolderLock>& sole, Answer& answer);
    void getUserInformation();
    void getUserProfile(Answer& answer);
    void setProfile(const Ref<UserProfile>& profile);
    void profileAnswered();

    bool hasNewGuest = false; // one run of the chain creates one at most
};
