// The login chain: it downloads what the client needs before any user is known, and opens a session without
// asking, the stored one or a new guest's. The player logs in to an account later, from the hub.
#pragma once

#include "platform/object.h"

class Answer;
class UserProfile;

class InitLogin {
public:
    // The whole chain on a cleared stage, at the start and after logging out.
    static void initFromLoaderUtility();
    // From its first call on, after the language was changed.
    static void loadLoginTranslatedText();

private:
    static void runStep(int step);
    static void loadUpLogin();
};

// Opens the session and brings its user's records.
class LoginDynamic : public Object {
public:
    void mainInit();

private:
    void guestCreated(Answer& answer);
    void getUserInformation();
    void getUserProfile(Answer& answer);
    void setProfile(const Ref<UserProfile>& profile);
    void profileAnswered();

    bool hasNewGuest = false; // one run of the chain creates one at most
};
