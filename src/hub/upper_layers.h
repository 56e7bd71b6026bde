// A function that the hub needs from app/.
#pragma once

namespace Global {

// Logs the user out. The game starts again with a new guest.
void logoutUser();

} // namespace Global
