// Finds the elements of the built-in theme, so that stories can change them in a theme of their own.
#pragma once

#include "server/database.h"

namespace server {

enum class ThemePart { picture, colour, size };

// Returns the id of an element that has such a part. Empty if there is no element with this name, or if it
// has no such part.
std::string themeElementID(Database& database, ThemePart part, const std::string& name);

} // namespace server
