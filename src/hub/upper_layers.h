// A function that the hub needs from app/.
#pragma once

namespace Global {

// Logs the user out, and starts the game again with a new guest. If the game can't delete the session on this
// device, the user stays logged in, and a message says so.
void logoutUser();

} // namespace Global
