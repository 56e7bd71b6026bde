// Sounds written as recipes, for what nobody has recorded: a tone in each line. docs/stories.md tells how.
#pragma once

#include <map>
#include <string>

namespace server {

// An MP3 file. Raises std::runtime_error on a mistake in the recipe.
std::string soundOf(const std::string& recipe);

// Whether the sound lasts more than a minute. Those of ten take seconds to make.
bool isLong(const std::string& recipe);

// Remarks, by their lines, on what stands behind a tone and is passed over: "0,2" is 0, and then ",2".
std::multimap<int, std::string> overlookedIn(const std::string& recipe);

} // namespace server
