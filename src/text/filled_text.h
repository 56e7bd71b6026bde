// TextIDs::filled fills the gaps in an interface text. Use it for dates, and for sentences that contain names
// or numbers, because each language needs these parts in its own order. Here is a text in assets/texts/, and
// the code that fills it:
//
//     PageOfPlayers = Showing {first} - {last} of {all}
//     TextIDs::filled(TextIDs::PageOfPlayers, {{"first", "1"}, {"last", "20"}, {"all", "35"}})
//
// A gap can also contain blanks and punctuation around its name. For example, the gap "{, day.}" becomes
// ", 3." if the day is "3". If there is no day, the whole gap is left out.
//
// The characters before the name separate it from the word before it. So they are left out if the result has
// no words yet, or already ends with a blank. Here is a German date, filled with different values:
//
//     {weekday}{, day.}{ month}        Montag, 3. Mai
//     the same without a month         Montag, 3.
//     the same without a weekday       3. Mai            without the ", " of "{, day.}"
#pragma once

#include "text/text_ids.h"

#include <initializer_list>

namespace TextIDs {

struct Filling {
    std::string_view name;
    Text words; // unset if the gap stays empty
};

Text filled(const TextID& form, std::initializer_list<Filling> fillings);

// Fills the gap "address", which must be in the last paragraph of the text. Leaves out this paragraph if the
// address is empty. `around` is put before and after the address.
Text withAddress(const TextID& form, const Text& address, const Text& around = "");

} // namespace TextIDs
