// What the themes of stories may know of the built-in one.
#pragma once

#include "server/database.h"

namespace server {

enum class ThemePart { picture, colour, size };

// The id of an element that has such a part. Empty when there is none of that name.
std::string themeElementID(Database& database, ThemePart part, const std::string& name);

} // namespace server
