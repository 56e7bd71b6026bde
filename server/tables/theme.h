// Finds the elements of the built-in theme, so that stories can change them in a theme of their own.
#pragma once

#include "server/database.h"

namespace server {

enum class ThemePart { picture, colour, size };

// Returns the id of the element `name`. Empty if there is no such element, or if it doesn't have what `part`
// names: a picture, a colour or a size.
std::string themeElementID(Database& database, ThemePart part, const std::string& name);

} // namespace server
