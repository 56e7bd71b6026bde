// The text that the player reads about an entity: the author's description, and links that the game adds:
//     - for a location: its neighbourhood and its types
//     - for a neighbourhood or a type: its locations
//     - for most entities: the known clues about them
#pragma once

#include "platform/text.h"

// Where the player reads the text: in the entity's window, or on its card in the context panel. On a card,
// only people, locations, items, topics and events have a list of clues.
enum class DescribedIn { window, card };

Text fullDescription(int kind, const Text& id, const Text& description, DescribedIn place);
