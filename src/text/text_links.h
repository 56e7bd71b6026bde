// How texts mark links to the people and things of a story: in "<12,1>John</>", the word John is a link to
// the entity with the id 12 and the kind 1. TextFont::printWithTextEntities prints texts with links.
#pragma once

#include "text/text_font.h"

struct LinkTarget {
    int kind = 0; // a constant of TextEntity, such as TextEntity::PERSON
    Text id;
};
// Returns the targets of all links in a text, in their order.
std::vector<LinkTarget> linksIn(std::string_view text);

// What happens when the player uses the links of a printed text. `hover` runs when the pointer comes to a
// link, and `leave` when the pointer leaves it. A link with these handlers doesn't show its usual cursor, nor
// the card that describes the linked person or thing. `doubleClick` runs at a double click. `click` never
// runs, because a click always opens the linked person or thing.
//
// Set all four callbacks, even `click`. If one is missing, the link uses none of them.
struct LinkHandlers {
    Callback hover, leave, click, doubleClick;
};

// Returns the position after the code that opens a link, such as "<12,1>", if this code begins at `from`.
// Otherwise returns 0. The character at `from` must be a "<", which this function doesn't check.
size_t endOfOpeningCode(std::string_view text, size_t from);
constexpr std::string_view CLOSING = "</>";
// Returns the position after the link code that begins at `from`, or 0 if no such code begins there. Outside
// a link (`isInLink` is false), only an opening code counts, such as "<12,1>". Inside a link, any "<" counts
// as the beginning of the closing "</>". Updates `isInLink` for the next call.
size_t endOfLinkCode(std::string_view text, size_t from, bool& isInLink);
