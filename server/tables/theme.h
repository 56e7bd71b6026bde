// Finds the elements of the built-in theme, so that stories can change them in a theme of their own.
#pragma once

#include "server/database.h"

namespace server {

enum class ThemePart { picture, colour, size };

// Returns the id of the element `name` if it has a picture, a colour or a size, as `part` says. Otherwise
// empty, also if there is no such element.
std::string themeElementID(Database& database, ThemePart part, const std::string& name);

} // namespace server
