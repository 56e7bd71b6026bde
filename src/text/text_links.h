// How a text marks a link, and how it is printed: <12,1>John</>.
#pragma once

#include "text/text_font.h"

struct LinkTarget {
    int kind = 0; // of TextEntity
    Text id;
};
// What a text links to, in its order.
std::vector<LinkTarget> linksIn(std::string_view text);

// What the links of a print do in place of the cursor and the card. They count only when all four are given.
// A click opens the entity's window even then, and `click` is never called.
struct LinkHandlers {
    Callback hover, leave, click, doubleClick;
};

// The end of the opening code that begins at a place, behind its ">"; 0 when there is none.
size_t endOfCode(std::string_view text, size_t from);
constexpr std::string_view CLOSING = "</>";
// Where the printing goes on behind what it leaves out of a text: a link's code and, only in a link, the mark
// that closes it. 0 when neither begins at that place. Whoever reads on hands `isInLink` along.
size_t endOfUnprinted(std::string_view text, size_t from, bool& isInLink);
