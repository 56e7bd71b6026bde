// TextIDs::filled fills the gaps in an interface text. Use it for dates, and for sentences that contain names
// or numbers, because each language needs these parts in its own order. Here is a text in assets/texts/, and
// the code that fills it:
//
//     PageOfPlayers = Showing {first} - {last} of {all}
//     TextIDs::filled(TextIDs::PageOfPlayers, {{"first", "1"}, {"last", "20"}, {"all", "35"}})
//
// A gap can also contain blanks and punctuation around its name. For example, the German text FullDate begins
// with the gaps in the first line below. The other lines are the result with a weekday, and without one:
//
//     {weekday}{, day.}{ month}
//     Montag, 3. Mai
//     3. Mai
//
// If a gap stays empty, its blanks and punctuation are left out too. At the beginning of the text, a gap also
// loses the characters in front of its name, such as the ", " before the day in the last line. The same
// happens after a blank.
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
