// Turns a story's SVG file into a picture that the game can show.
#pragma once

#include <string>

namespace server {

// Returns the picture as a PNG file. Only the helper processes of `Painters` (painters.h) may call this,
// because some drawings take hours or crash the program.
//
// If the drawing has a mistake, throws std::runtime_error with a text such as "line 2: write & as &amp; in a
// drawing".
std::string draw(const std::string& svg);

} // namespace server
