// Finds pictures that look different in the game than where they were made: drawings with parts that the game
// can't draw, and photos that are shown on their side.
#pragma once

#include <map>
#include <string>

namespace server {

// Returns remarks, by their lines, on the parts of a drawing that players won't see.
std::multimap<int, std::string> unseenIn(const std::string& svg);
// Returns whether a photo must be turned before it is shown. The camera has only noted how it was held, and
// the game doesn't read these notes.
bool needsTurning(const std::string& photo);

} // namespace server
