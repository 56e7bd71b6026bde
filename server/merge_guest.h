// A guest who logs in to an account takes along what they have.
#pragma once

#include "server/database.h"

namespace server {

// The guest's plays, detectives, orders and all else become the account's. The guest's session stays valid,
// for a client that misses the answer and logs in again.
void mergeGuest(Database& database, const std::string& guestID, const std::string& accountID);

} // namespace server
