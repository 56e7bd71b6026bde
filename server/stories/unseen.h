// Finds pictures that look different in the game than where they were made: drawings with parts that the game
// can't draw, and photos that are shown turned or mirrored.
#pragma once

#include <map>
#include <string>

namespace server {

// Returns remarks on what players won't see of a drawing: text in elements that the game can't draw, and
// files to which the drawing only links. The keys are the numbers of the lines in the SVG file.
std::multimap<int, std::string> unseenIn(const std::string& svg);
// Returns whether players would see a photo turned (for example on its side) or mirrored. Some cameras don't
// turn the picture itself, but add a note on how the camera was held. The game doesn't read this note.
bool needsTurning(const std::string& photo);

} // namespace server
