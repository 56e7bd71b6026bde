// The SVG files of a story's pictures.
#pragma once

#include <string>
#include <utility>

namespace server {

// What the drawing of pictures has against a file: its line, and why. Line 0 when it has nothing.
std::pair<int, std::string> errorInDrawing(const std::string& svg);
// The picture as a PNG file. Raises std::runtime_error when it can't be drawn.
std::string draw(const std::string& svg);

} // namespace server
