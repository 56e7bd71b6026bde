// Tells how long a piece of shared state lives, by its address in memory. Tests use this to find state that
// was declared with the wrong lifetime.
#pragma once

#include "core/lifetime.h"

#include <optional>

// Returns whether the state belongs to a play or a session. Empty if it lives as long as the program.
std::optional<Life> lifeOf(const void* state);
