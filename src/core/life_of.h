// Whose a piece of shared state is, by its place in memory. For tests, which find what was declared with the
// wrong life.
#pragma once

#include "core/lifetime.h"

#include <optional>

// None: it lasts as long as the program runs.
std::optional<Life> lifeOf(const void* state);
