// Sounds written as recipes, for what nobody has recorded. A line is one tone: wave, pitch, start, rise,
// fade, loudness.
//
//     # A small brass bell, struck twice.
//     bell  E5     0    3  700  0.3
//     bell  B5     110  3  900  0.3
//
// A wave is "sine", "bell" or "noise". A pitch is a note such as A4 or F#5, or two with > between them for a
// glide. Times are milliseconds, a loudness goes up to 1. Lines that begin with # are remarks. A sound lasts
// at most 10 minutes, and all its tones together 20.
#pragma once

#include <string>

namespace server {

// An MP3 file. Raises std::runtime_error on a mistake in the recipe.
std::string soundOf(const std::string& recipe);

} // namespace server
