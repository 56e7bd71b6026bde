// TextIDs::filled fills the gaps in an interface text. Use it for dates, and for sentences that contain names
// or numbers, because each language needs these parts in its own order. Here is a text in assets/texts/, and
// the code that fills it:
//
//     PageOfPlayers = Showing {first} - {last} of {all}
//     TextIDs::filled(TextIDs::PageOfPlayers, {{"first", "1"}, {"last", "20"}, {"all", "35"}})
//
// A gap can also contain blanks and punctuation before and after its name:
// - If the gap stays empty, all these characters are left out.
// - At the beginning of the text, and after a blank, the characters before the name are left out.
//
// Here are German texts with such gaps, and the results:
//
//     {weekday}{, day.}{ month}        Montag, 3. Mai
//     the same without a month         Montag, 3.
//     the same without a weekday       3. Mai
//     Am {, day.}{ month}              Am 3. Mai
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
