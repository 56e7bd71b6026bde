// Remembers the tutorials and pictures that scripts have opened, until the player closes them. They open
// again when the play is continued, and when the theme or the language has changed. Each of them has a script
// that runs when the player closes it, and this script must not be lost.
#pragma once

#include "platform/text.h"

#include <vector>

namespace PendingBoxes {

// A box that was opened: its kind, which is one of the constants below, the id of its clue or picture, and
// the other values that it was opened with.
using Box = std::vector<Text>;
constexpr auto TUTORIAL = "tutorial", PICTURE = "picture", REVEAL = "reveal";

void add(const Box& box);
void remove(const Text& kind, const Text& id);

// Opens the remembered boxes again, in their order, except those that are open already. This doesn't count as
// another showing of a picture.
void openAgain();

} // namespace PendingBoxes
