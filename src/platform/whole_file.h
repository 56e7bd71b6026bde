// Writing files that matter: for the game's own and for its server's.
#pragma once

#include <string>
#include <string_view>

// Whatever happens meanwhile, the file holds its old content or the new one. The new one is on the device
// when this returns, for the user's eyes only. Gives 0, or the system's number of what went wrong.
int writeWhole(const std::string& path, std::string_view bytes);
