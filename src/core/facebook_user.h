// The player's account at the social network: whether a login there has worked, and who it was. The network's
// service is no part of this build, so each login ends with the status "error".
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
    static inline OfRun<Text> ID = "", email = "", firstName = "", lastName = ""; // while it is connected

    // Calls back in every case; the status tells how it went.
    static void requestLogin(const Callback& callback = {});
    static void requestLogout();
};
