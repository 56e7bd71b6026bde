// Users and their sessions. The database doesn't have their passwords and session tokens, but only hashes
// with which the server can check them.
#pragma once

#include "server/database.h"

namespace server {

// A new user, as `createGuest` returns them, with the token of their first session.
struct NewUser {
    std::string userID, accessToken, password;
};
NewUser createGuest(Database& database);
// Turns a guest into an account with a name, an e-mail address and a password. Everything that the guest has
// stays. If the user has an account already, creates a second, empty one. Returns the id of the account.
std::string createAccount(Database& database, const std::string& userID, const std::string& username,
                          const std::string& email, const std::string& password);
// Returns whether the user has registered, and is neither a guest nor an author of stories.
bool isAccount(Database& database, std::string_view userID);
// Returns the id of the account that has this name or e-mail address, whatever its capital letters. `kind` is
// "username" or "email". Empty if there is no such account.
std::string findAccount(Database& database, std::string_view kind, const std::string& name);
// Returns the id of the user that represents an author of stories, and creates this user if there is none
// yet. Nobody can log in as an author.
std::string findOrCreateAuthor(Database& database, const std::string& name);

// Starts a session and returns its token. The user's earlier sessions stay valid.
std::string openSession(Database& database, std::string_view userID);
bool isSession(Database& database, std::string_view userID, std::string_view accessToken);
// Ends all sessions of a user except the one with this token, which must be valid.
void endOtherSessions(Database& database, std::string_view userID, std::string_view accessToken);

bool isPassword(Database& database, std::string_view userID, const std::string& password);
void changePassword(Database& database, std::string_view userID, const std::string& password);
// Changes a user's e-mail address. Another account can then use the old one.
void changeEmail(Database& database, const std::string& userID, const std::string& email);
// Stores `values` in a user's account. The account's other values stay as they are.
void changeAccount(Database& database, std::string_view userID, Record values);

// Returns whether a text has more than 200 characters. The game's inputs allow no more, but pasted texts and
// phones ignore that limit.
bool isTooLong(std::string_view text);
// Returns whether nothing of a text can be seen: it is empty, or has only blanks. This includes blanks of
// unusual widths, and those without any width.
bool isBlank(std::string_view text);

// Return the account, the settings or the profile of a user. Values that the user has never changed are those
// of a new user.
Record accountOf(Database& database, std::string_view userID);  // from the record of the kind "user"
Record settingsOf(Database& database, std::string_view userID); // from the record of the kind "settings"
Record profileOf(Database& database, std::string_view userID);  // from the record of the kind "profile"
// Returns the values of a user's account that other users may see, for an answer to the game.
Record publicRow(Database& database, const std::string& userID);

} // namespace server
