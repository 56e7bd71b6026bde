// Texts with gaps, for sentences and dates whose parts stand in another order in another language:
//
//     PagesShown = {first} to {last} of {all}
//     TextIDs::filled(TextIDs::PagesShown, {{"first", "1"}, {"last", "20"}, {"all", "35"}})
//
// Signs and blanks in a gap, as in "{, year}", belong to what fills it and fall away with it. Those before
// the name only join it to what stands there already, so they are left out at the beginning and behind a
// blank.
#pragma once

#include "text/text_ids.h"

#include <initializer_list>

namespace TextIDs {

struct Filling {
    std::string_view name;
    Text words; // unset: there is none
};

Text filled(const TextID& form, std::initializer_list<Filling> fillings);

} // namespace TextIDs
