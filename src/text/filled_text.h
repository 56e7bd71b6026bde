// TextIDs::filled fills the gaps in an interface text. Use it for dates, and for sentences that contain names
// or numbers, because each language needs these parts in its own order. Here is a text in assets/texts/, and
// the code that fills it:
//
//     PageOfPlayers = Showing {first} - {last} of {all}
//     TextIDs::filled(TextIDs::PageOfPlayers, {{"first", "1"}, {"last", "20"}, {"all", "35"}})
//
// A gap can also contain blanks and punctuation around its name. These characters are left out if the gap
// stays empty. Those before the name are also left out at the beginning of the text, and after a blank. For
// example, these are the first gaps in the German text FullDate, then the result with a weekday, and the
// result without one:
//
//     {weekday}{, day.}{ month}
//     Montag, 3. Mai
//     3. Mai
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
