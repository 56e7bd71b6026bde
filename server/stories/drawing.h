// Turns a story's SVG file into a picture that the game can show.
#pragma once

#include "platform/limits.h"

#include <string>

namespace server {

// What authors read if librsvg fails or crashes. The reason is usually a lack of memory.
inline const std::string CANT_BE_DRAWN = "it takes too much memory (at most " +
                                         std::to_string(Limits::DRAWING_MEGABYTES) +
                                         " MB), or can't be drawn at all";

// Returns the picture as a PNG file. Only the helper processes of `Painters` (painters.h) may call this,
// because some drawings take hours or crash the program.
//
// If the drawing has a mistake, throws std::runtime_error with a text such as "line 2: write & as &amp; in a
// drawing".
std::string draw(const std::string& svg);

} // namespace server
