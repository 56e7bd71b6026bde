// The Facebook account with which the player has logged in. The login form and the account screen start the
// login, and send the account's id to the server.
#pragma once

#include "core/lifetime.h"
#include "platform/callback.h"
#include "platform/text.h"

class FacebookUser {
public:
    static constexpr const char* STATUS_NOT_CONNECTED = "not connected";
    static constexpr const char* STATUS_ERROR = "error";
    static constexpr const char* STATUS_CONNECTED = "connected";

    static inline OfSession<Text> connectionStatus = STATUS_NOT_CONNECTED;
    // These are empty until the first login to Facebook. A logout empties them again, and so does each login
    // to the game, even with a password. A failed login to Facebook doesn't change them.
    static inline OfSession<Text> ID = "", email = "", firstName = "", lastName = "";
    // The secret that Facebook has given to the game for this account. Keep it only in memory.
    static inline OfSession<Text> accessToken = "";

    // Returns whether the settings contain what Facebook asks for at each login.
    static bool canLogIn();
    // Lets the player log in to Facebook, and then runs `callback`, even if the login has failed.
    // `connectionStatus` says whether the login has worked. Ends an earlier login that is still under way,
    // without running its callback.
    static void requestLogin(const Callback& callback = {});
    static void requestLogout();
};
