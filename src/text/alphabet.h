// The alphabetical order of names. Accents and capital letters make no difference: Ä is sorted like a.
#pragma once

#include "platform/text.h"

// Returns the key by which a name is sorted: `std::ranges::sort(names, {}, alphabeticalKey)` puts `names` in
// alphabetical order.
std::string alphabeticalKey(const Text& name);
