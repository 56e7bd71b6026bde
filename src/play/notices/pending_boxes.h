// Remembers the tutorials and pictures that scripts have opened, until they are closed. These boxes open
// again when the play is continued, or when a change of theme or language has closed them. Otherwise an
// interrupted play would lose the scripts that run when the player closes the boxes.
#pragma once

#include "platform/text.h"

#include <vector>

namespace PendingBoxes {

// A box that was opened, as a list of texts. The first text says what the box shows. The others are the
// values with which the box opens again:
//
//     TUTORIAL  the id of the clue, the size and the position of the box
//     PICTURE   the id of the picture
//     REVEAL    the ids of two pictures that are shown one after the other, the id of the sound for the
//               second one, and the number of seconds until the player can close the second one
using Box = std::vector<Text>;
constexpr auto TUTORIAL = "tutorial", PICTURE = "picture", REVEAL = "reveal";

void add(const Box& box);
void remove(const Text& kind, const Text& id);

// Opens the tutorials and pictures again that were open when the play was interrupted, or when the theme or
// the language changed. Leaves out those that are still open, or that the author has removed from the story.
// A picture that opens again isn't counted as shown once more.
void openAgain();

} // namespace PendingBoxes
