// TextIDs::filled fills the gaps in an interface text. Each language puts the gaps in its own order, so this
// is the way to write dates, and sentences with names or numbers in them. Here is a text in assets/texts/,
// and the code that fills it:
//
//     PageOfPlayers = Showing {first} - {last} of {all}
//     TextIDs::filled(TextIDs::PageOfPlayers, {{"first", "1"}, {"last", "20"}, {"all", "35"}})
//
// A gap can also contain blanks and punctuation around the name, such as "{, day.}". They appear only if the
// gap is filled. Those before the name are also left out at the beginning of the text and after a blank.
#pragma once

#include "text/text_ids.h"

#include <initializer_list>

namespace TextIDs {

struct Filling {
    std::string_view name;
    Text words; // unset if the gap stays empty
};

Text filled(const TextID& form, std::initializer_list<Filling> fillings);

} // namespace TextIDs
