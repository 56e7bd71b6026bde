// Values that the game keeps on the device between two starts, such as the current user and the chosen
// language. Values that were never set, or were cleared, are "". A setter writes its value to the device
// before it returns. If that fails, the value stays in memory, and is written together with the next one.
#pragma once

#include "platform/text.h"

class LocalStorage {
public:
    // The id and the access token of the current user, who may be a guest.
    static Text getTempID();
    static void setTempID(const Text& id);
    static Text getAccessToken();
    static void setAccessToken(const Text& token);
    static bool getIsTemp(); // whether the user is a guest
    static void setIsTemp(bool isGuest);

    // The user name with which the current user has logged in. Empty for a guest.
    static Text getUsername();
    static void setUsername(const Text& name);

    // The network address of this device, as the server has seen it.
    static Text getIPAddress();
    static void setIPAdress(const Text& address);

    static Text getLanguageID();
    static void setLanguageID(const Text& id);

    // Removes all values except the language, which the next user needs too. If the device can't be written,
    // removes nothing and returns false.
    static bool clearAll();

    // Forgets the values in memory. The next call of a function above reads them from the device again, as
    // when the game starts.
    static void close();
};
