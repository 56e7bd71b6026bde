// When a guest logs in to an account, `mergeGuest` gives the account everything that the guest owns.
#pragma once

#include "server/database.h"

namespace server {

// Gives the guest's plays, detectives, orders and other belongings to the account, but not the guest's
// settings. The guest's session stays valid, so that the game can send the login again if it has missed the
// answer.
void mergeGuest(Database& database, const std::string& guestID, const std::string& accountID);

} // namespace server
