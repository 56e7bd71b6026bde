// The order in which readers look for names: Ä stands with A, and capital letters with small ones.
#pragma once

#include "platform/text.h"

// Names in the order of these are sorted.
std::string placeInAlphabet(const Text& name);
