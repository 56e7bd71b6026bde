// The users and their sessions. Of a password and a token only what proves them is kept.
#pragma once

#include "server/store.h"

namespace server {

// A new user, with the first session.
struct NewUser {
    std::string userID, accessToken, password;
};
NewUser createGuest(Store& store);
NewUser createAccount(Store& store, const std::string& username, const std::string& email,
                      const std::string& password);
// The account of that "username" or "email", whatever its capital letters; empty for none.
std::string accountWith(Store& store, std::string_view kind, const std::string& name);
// The user who stands for an author of stories. Nobody can log in as one.
std::string authorNamed(Store& store, const std::string& name);
bool isSession(Store& store, std::string_view userID, std::string_view accessToken);

// What a user has told and set up. A value that nobody has changed yet is the one that every new user has.
Record accountOf(Store& store, std::string_view userID);  // kept with the kind "user"
Record settingsOf(Store& store, std::string_view userID); // kept with the kind "settings"
Record profileOf(Store& store, std::string_view userID);  // kept with the kind "profile"

} // namespace server
