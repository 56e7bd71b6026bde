// The player's Facebook account, if the game is connected to Facebook. This version of the game can't connect
// to Facebook, so `requestLogin` always ends with STATUS_ERROR.
#pragma once

#include "core/lifetime.h"
#include "platform/callback.h"
#include "platform/text.h"

class FacebookUser {
public:
    static constexpr const char* STATUS_NOT_CONNECTED = "not connected";
    static constexpr const char* STATUS_ERROR = "error";
    static constexpr const char* STATUS_CONNECTED = "connected";

    static inline OfRun<Text> connectionStatus = STATUS_NOT_CONNECTED;
    // These are empty while there is no connection.
    static inline OfRun<Text> ID = "", email = "", firstName = "", lastName = "";

    // Tries to log in to Facebook, and then runs `callback`, even if the login has failed. `connectionStatus`
    // says whether the login has worked.
    static void requestLogin(const Callback& callback = {});
    static void requestLogout();
};
