// The tutorials and pictures that scripts have opened. Each is owed until its player closes it, which runs
// its script: it opens again when the play is continued, or goes on in another theme or language.
#pragma once

#include "platform/text.h"

#include <vector>

namespace PendingBoxes {

// Its sort, the clue or picture that it shows, and what else it was opened with.
using Box = std::vector<Text>;
constexpr auto TUTORIAL = "tutorial", PICTURE = "picture", REVEAL = "reveal";

void add(const Box& box);
void remove(const Text& sort, const Text& id);

// In their order, but for those that are open already, and without counting them as seen once more.
void openAgain();

} // namespace PendingBoxes
