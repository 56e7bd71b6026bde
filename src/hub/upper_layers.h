// What the hub asks of app/.
#pragma once

namespace Global {

// Ends the session and forgets its user. A new guest follows.
void logoutUser();

} // namespace Global
