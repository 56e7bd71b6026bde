// What the client keeps on the device from one launch to the next: its session and the chosen language. Every
// value is on the device before its setter returns. What was never set, or was cleared, reads as "".
#pragma once

#include "platform/text.h"

class LocalStorage {
public:
    // The session's user, guest or registered.
    static Text getTempID();
    static void setTempID(const Text& id);
    static Text getAccessToken();
    static void setAccessToken(const Text& token);
    static bool getIsTemp(); // a guest
    static void setIsTemp(bool isGuest);

    // Of the last login.
    static Text getUsername();
    static void setUsername(const Text& name);

    // This device's address as the server saw it.
    static Text getIPAddress();
    static void setIPAdress(const Text& address);

    // The player's choice, by the server's id.
    static Text getLanguageID();
    static void setLanguageID(const Text& id);

    // All but the language, which is the next user's too. False, and all stays, when the device can't be
    // written.
    static bool clearAll();

    // The next use reads the device again, as a new launch does.
    static void close();
};
