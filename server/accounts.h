// Users and their sessions. Passwords and session tokens are stored only as hashes: the server can check
// them, but nobody can read them in the database.
#pragma once

#include "server/database.h"

namespace server {

// What `createGuest` returns: a new user with a password, and the token of the user's first session.
struct NewUser {
    std::string userID, accessToken, password;
};
NewUser createGuest(Database& database);
// Turns a guest into an account, and returns the account's id. The guest keeps all plays and other
// belongings. If the user has an account already, creates a second, empty account instead. `email` and
// `password` can be empty: then the account has none. Without a password, the player can log in only with
// Facebook.
std::string createAccount(Database& database, const std::string& userID, const std::string& username,
                          const std::string& email, const std::string& password);
// Returns whether the user has registered. False for guests and for authors of stories.
bool isAccount(Database& database, std::string_view userID);
// Returns the id of the account that has this name, e-mail address or Facebook account, or an empty text if
// there is no such account. Capital and small letters make no difference. `kind` is "username", "email" or
// "facebookID".
std::string findAccount(Database& database, std::string_view kind, const std::string& name);
// Returns the id of the user that represents an author of stories, and creates this user if there is none
// yet. Nobody can log in as an author.
std::string findOrCreateAuthor(Database& database, const std::string& name);

// Starts a session and returns its token. The user's earlier sessions stay valid.
std::string openSession(Database& database, std::string_view userID);
bool isSession(Database& database, std::string_view userID, std::string_view accessToken);
// Ends all sessions of a user except the one with this token. Ends all of them if the token belongs to
// another user.
void endOtherSessions(Database& database, std::string_view userID, std::string_view accessToken);

bool isPassword(Database& database, std::string_view userID, const std::string& password);
void changePassword(Database& database, std::string_view userID, const std::string& password);
// Changes what `findAccount` finds a user by. Another account can then use the old value. `value` can be
// empty.
void changeUnique(Database& database, const std::string& userID, const std::string& kind,
                  const std::string& value);
// Stores `values` in a user's account. The account's other values stay as they are.
void changeAccount(Database& database, std::string_view userID, Record values);

// Returns whether a text has more than 200 characters. The server has to check this, because the game's
// inputs don't limit pasted texts, or texts that are typed on a phone.
bool isTooLong(std::string_view text);
// Returns whether a text is empty or has only blanks, line breaks and other common characters that can't be
// seen.
bool isBlank(std::string_view text);

// Return the account, the settings or the profile of a user. A value that the user has never changed is the
// same as for a new user.
Record accountOf(Database& database, std::string_view userID);
Record settingsOf(Database& database, std::string_view userID);
Record profileOf(Database& database, std::string_view userID);
// Returns what other users may see of a user's account, as a row for the game.
Record publicRow(Database& database, const std::string& userID);

} // namespace server
