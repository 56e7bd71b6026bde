// The users and their sessions. Of a password and a token only what proves them is kept.
#pragma once

#include "server/database.h"

namespace server {

// A new user, with the first session.
struct NewUser {
    std::string userID, accessToken, password;
};
NewUser createGuest(Database& database);
// Gives a guest a name, an address and a password; all that is the guest's stays. Somebody who has an account
// already gets a second, empty one. Gives the account's id.
std::string createAccount(Database& database, const std::string& userID, const std::string& username,
                          const std::string& email, const std::string& password);
// Neither a guest nor an author.
bool isAccount(Database& database, std::string_view userID);
// The account of that "username" or "email", whatever its capital letters; empty for none.
std::string accountWith(Database& database, std::string_view kind, const std::string& name);
// The user who stands for an author of stories. Nobody can log in as one.
std::string authorNamed(Database& database, const std::string& name);

// Gives its token. The user's earlier sessions go on.
std::string openSession(Database& database, std::string_view userID);
bool isSession(Database& database, std::string_view userID, std::string_view accessToken);
// All but the valid one with this token.
void endOtherSessions(Database& database, std::string_view userID, std::string_view accessToken);

bool isPassword(Database& database, std::string_view userID, const std::string& password);
void changePassword(Database& database, std::string_view userID, const std::string& password);
// The old address is free again.
void changeEmail(Database& database, const std::string& userID, const std::string& email);
// These values take the place of those that the account has under their names.
void changeAccount(Database& database, std::string_view userID, Record values);

// More than the 200 characters that an input takes: pasting and phones don't keep to its limit.
bool isTooLong(std::string_view text);
// Nobody could see it: it is empty, or has only blanks, also those of other sorts and widths.
bool isBlank(std::string_view text);

// What a user has told and set up. A value that nobody has changed yet is the one that every new user has.
Record accountOf(Database& database, std::string_view userID);  // kept with the kind "user"
Record settingsOf(Database& database, std::string_view userID); // kept with the kind "settings"
Record profileOf(Database& database, std::string_view userID);  // kept with the kind "profile"
// What others may know of a user, as clients get it.
Record publicRow(Database& database, const std::string& userID);

} // namespace server
