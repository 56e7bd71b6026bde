// The text that the player reads about an entity: the author's description, and links that the game adds to
// it. A location gets links to its neighbourhood and its types, a neighbourhood and a type get links to their
// locations, and most entities get links to the known clues about them.
#pragma once

#include "platform/text.h"

// Where the player reads the text: in the entity's window, or on its card in the context panel, at the lower
// edge of the screen. On a card, only people, locations, items, topics and events have a list of clues.
enum class DescribedIn { window, card };

Text fullDescription(int kind, const Text& id, const Text& description, DescribedIn place);
