// The SVG files of a story's pictures.
#pragma once

#include <string>

namespace server {

// The picture as a PNG file. Raises std::runtime_error with what is wrong: "line 2: & is written &amp; in a
// drawing". Some drawings take hours, or end the program: only a painter (painters.h) calls this.
std::string draw(const std::string& svg);

} // namespace server
