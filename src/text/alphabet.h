// The alphabetical order of names. For Latin letters, accents and capitals make no difference: Ä is sorted
// like a.
#pragma once

#include "platform/text.h"

// Returns the key by which a name is sorted: `std::ranges::sort(names, {}, alphabeticalKey)` puts `names` in
// alphabetical order.
std::string alphabeticalKey(const Text& name);
