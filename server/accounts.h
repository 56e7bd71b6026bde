// The users and their sessions. Of a password and a token only what proves them is kept.
#pragma once

#include "server/store.h"

namespace server {

struct Guest {
    std::string userID, accessToken, password;
};

Guest createGuest(Store& store);
bool isSession(Store& store, std::string_view userID, std::string_view accessToken);

} // namespace server
