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

    // Store a new session, of a guest or of a user with an account. Use these functions instead of several
    // setters, because they write all values together. Otherwise a power failure could leave a guest who
    // counts as an account, for example. Such a player could neither log in nor register.
    static void storeGuest(const Text& id, const Text& token, const Text& ipAddress);
    static void storeAccount(const Text& id, const Text& token, const Text& username = {});

    static Text getLanguageID();
    static void setLanguageID(const Text& id);

    // Removes all values except the language, which the next user needs too. If the device can't be written,
    // removes nothing and returns false.
    static bool clearAll();

    // Forgets the values in memory. The next call of a function above reads them from the device again, as
    // when the game starts.
    static void close();
};
