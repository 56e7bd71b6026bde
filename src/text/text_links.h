// Links in texts, which lead to the people and things of a story.
//
// In "<12,1>John</>", the word John is a link to the entity with the id 12 and the kind 1.
// TextFont::printWithTextEntities prints texts with links.
#pragma once

#include "text/text_font.h"

struct LinkTarget {
    int kind = 0; // a constant of TextEntity, such as TextEntity::PERSON
    Text id;
};
std::vector<LinkTarget> linksIn(std::string_view text);

// Functions that run when the player points at a link in a printed text, or double-clicks it. So far, only
// tests use them. A link with these functions shows neither its usual cursor nor the card that describes the
// linked person or thing.
//
// Always set all four: if one is missing, the link uses none of them. `click` must be set too, although it
// never runs. A click opens the linked person or thing instead.
struct LinkHandlers {
    Callback hover, leave, click, doubleClick;
};

// Returns the position after the code that opens a link, such as "<12,1>", if this code begins at `from`.
// Otherwise returns 0. The character at `from` must be a "<", which this function doesn't check.
size_t endOfOpeningCode(std::string_view text, size_t from);
constexpr std::string_view CLOSING = "</>";
// Returns the position after the link code that begins at `from`, or 0 if no link code begins there. Updates
// `isInLink` for the next call. Outside a link, only an opening code counts, such as "<12,1>". Inside a link,
// any "<" ends the link, and the next two characters are taken for "/>" without a check.
size_t endOfLinkCode(std::string_view text, size_t from, bool& isInLink);
