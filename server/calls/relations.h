// Friendships and blocks. Two accounts have at most one relation to each other. It is stored twice, as a
// record of the kind "relation" for each of the two users, with the other one as the key. The record is the
// row that the game gets.
#pragma once

#include "server/database.h"

namespace server {

// Returns whether one of the two users has asked for a friendship and the other has accepted, and neither
// blocks the other.
bool areFriends(Database& database, std::string_view userID, std::string_view otherID);

} // namespace server
