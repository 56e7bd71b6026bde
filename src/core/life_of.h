// Tells whether a global variable belongs to a play or to a session, by its address in memory. Tests use this
// to find variables that were declared with the wrong lifetime.
#pragma once

#include "core/lifetime.h"

#include <optional>

// Returns whether the variable at the address `state` is reset after a play or after a session. Empty if it
// keeps its value as long as the program runs.
std::optional<Life> lifeOf(const void* state);
