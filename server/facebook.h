// Asks Facebook who has logged in there.
#pragma once

#include <string>

namespace server {

// Returns the id of the person to whom an access token belongs. Empty if Facebook doesn't answer, or if the
// token was made for another application than `appID`. Call this only on the thread that answers a request:
// the function ends early if nobody waits for that answer any more.
std::string facebookIDOf(const std::string& token, const std::string& appID, const std::string& graph);

} // namespace server
