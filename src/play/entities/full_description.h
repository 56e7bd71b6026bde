// What the game adds to an author's description: where a location lies and what it is, which locations a
// neighbourhood or a type has, and the known clues about the entity. All of it with links.
#pragma once

#include "platform/text.h"

// The context panel's card sets a type's locations off by an empty line, and lists clues for fewer kinds.
enum class DescribedIn { window, card };

Text fullDescription(int kind, const Text& id, const Text& description, DescribedIn place);
