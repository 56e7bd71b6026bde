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

// Calls for the links of a printed text. They replace the cursor and the card that a link normally shows
// while the pointer is over it, and one runs at a double click. All four must be set, or none of them counts.
// `click` is never used: a click always opens the entity's window.
struct LinkHandlers {
    Callback hover, leave, click, doubleClick;
};

// Returns the place behind the code that opens a link, such as "<12,1>", if this code begins at `from`. 0 if
// it doesn't.
size_t endOfOpeningCode(std::string_view text, size_t from);
constexpr std::string_view CLOSING = "</>";
// If a link's code begins at `from`, returns the place behind it, because these codes aren't printed.
// Otherwise returns 0. `isInLink` says whether the code would be a "</>" or one such as "<12,1>", and is
// updated for the next call.
size_t endOfLinkCode(std::string_view text, size_t from, bool& isInLink);
