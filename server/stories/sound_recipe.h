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

// Returns remarks that warn the author about lines with something after the loudness, because the rest of the
// line is ignored. In this line, for example, the loudness is 0, and ",2" is ignored:
//
//     bell    E5     0      3     700   0,2
//
// There is no remark if the rest is a comment. The keys are the numbers of the lines.
std::multimap<int, std::string> overlookedIn(const std::string& recipe);

} // namespace server
