// Who is tied to whom. Two accounts have one relation at most. It is kept twice, with the kind "relation":
// under each of the two, with the other as its key, and as the row that clients get.
#pragma once

#include "server/database.h"

namespace server {

// One has asked, the other has accepted, and neither blocks.
bool areFriends(Database& database, std::string_view userID, std::string_view otherID);

} // namespace server
