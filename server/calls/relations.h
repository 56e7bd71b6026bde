// Friendships and blocks between users. Two users have at most one relation to each other. The database
// stores it twice: each of the two users has a record of the kind "relation", with the other user's id as the
// key. The game gets this record as it is stored.
#pragma once

#include "server/database.h"

namespace server {

// Returns whether two users are friends: one has accepted the other's request, and neither blocks the other.
bool areFriends(Database& database, std::string_view userID, std::string_view otherID);

} // namespace server
