// How texts mark their links: in "<12,1>John</>", the word John is a link to the entity with the id 12 and
// the kind 1. TextFont::printWithTextEntities prints such texts.
#pragma once

#include "text/text_font.h"

struct LinkTarget {
    int kind = 0; // a constant of TextEntity, such as TextEntity::PERSON
    Text id;
};
// Returns the targets of all links in a text, in their order.
std::vector<LinkTarget> linksIn(std::string_view text);

// What happens when the player uses the links of a printed text. `hover` and `leave` replace the cursor and
// the card that a link normally shows while the pointer is over it. Set all four, or none of them is used.
// `click` never runs, because a click always opens the entity's window.
struct LinkHandlers {
    Callback hover, leave, click, doubleClick;
};

// Returns the position after the code that opens a link, such as "<12,1>", if this code begins at `from`.
// Otherwise returns 0.
size_t endOfOpeningCode(std::string_view text, size_t from);
constexpr std::string_view CLOSING = "</>";
// Returns the position after a link's code if one begins at `from`, and otherwise 0. `isInLink` says which
// code to look for: outside a link one such as "<12,1>", and inside a link the "</>" that closes it. The
// function updates `isInLink` for the next call.
size_t endOfLinkCode(std::string_view text, size_t from, bool& isInLink);
