// TextIDs::filled fills the gaps in an interface text. Use it for dates, and for sentences that contain names
// or numbers, because each language needs these parts in its own order. Here is a text in assets/texts/, and
// the code that fills it:
//
//     PageOfPlayers = Showing {first} - {last} of {all}
//     TextIDs::filled(TextIDs::PageOfPlayers, {{"first", "1"}, {"last", "20"}, {"all", "35"}})
//
// A gap can also contain blanks and punctuation around its name, such as "{, day.}". These characters are
// printed only if the gap is filled. The characters before the name are also left out if they would come at
// the beginning of the text or after a blank.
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
