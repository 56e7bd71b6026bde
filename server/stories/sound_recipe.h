// Makes sounds from recipes, so that stories can have sounds that nobody has recorded. A recipe is a text
// with a line for each tone (see docs/stories.md):
//
//     # wave  pitch  start  rise  fade  loudness
//     bell    E5     0      3     700   0.3
#pragma once

#include <map>
#include <string>

namespace server {

// Returns the sound as an MP3 file. Throws std::runtime_error if the recipe has a mistake.
std::string soundOf(const std::string& recipe);

// Returns whether the sound lasts longer than a minute. Making such a sound can take seconds.
bool isLong(const std::string& recipe);

// Returns a remark for each line of the recipe whose end has no effect. For example, the loudness "0,2"
// counts as 0, and the game ignores ",2". The keys are the numbers of the lines.
std::multimap<int, std::string> overlookedIn(const std::string& recipe);

} // namespace server
