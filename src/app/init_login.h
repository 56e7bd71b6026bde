// InitLogin connects the game to the server, and opens a session.
//
// First it loads the interface texts, the languages, and the tree of events that the game can report. Then it
// opens the session that is stored on the device. If there is none, or the server doesn't know the session
// any more, InitLogin creates a guest.
#pragma once

#include "platform/object.h"

class Answer;
class UserProfile;

class InitLogin {
public:
    // Clears the stage and connects to the server. This happens at the start of the game, after a logout,
    // after a change of the language in the hub, and when the player starts again after a fatal error.
    static void initFromLoaderUtility();
    // Continues after a login, when the new session is already stored on the device: opens this session, and
    // loads the theme and the data for the hub again.
    static void goOnWithNewSession();

private:
    static void runStep(int step);
    static void loadUpLogin();
};

// Opens the session, loads the user's account and profile, and then the hub.
class LoginDynamic : public Object {
public:
    void mainInit();

private:
    void createGuest();
    void guestCreated(Answer& answer);
    void getUserInformation();
    void getUserProfile(Answer& answer);
    void setProfile(const Ref<UserProfile>& profile);
    void profileAnswered();

    bool hasNewGuest = false; // set when a guest is created, so that there is only one
};
