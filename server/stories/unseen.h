// Pictures that can be read, and look otherwise in the game than where they were made.
#pragma once

#include <map>
#include <string>

namespace server {

// Remarks, by their lines, on what of a drawing nobody draws.
std::multimap<int, std::string> unseenIn(const std::string& svg);
// Whether a photo's camera has noted how it was held, and leaves it to others to turn the picture.
bool isUnturned(const std::string& photo);

} // namespace server
