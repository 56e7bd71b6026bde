// The time of day as the player reads it.
#pragma once

#include "platform/text.h"

namespace UtilityFunctions {

// "1:05 PM", with the player's own words for AM and PM, from what a record holds ("13", "05") and from
// numbers. An hour before noon stays as the record writes it: "09:05 AM".
Text formatTime(const Text& hour, const Text& minute);
Text formatTimeIntsWithTimeOfDay(int hour, int minute);
Text formatTimeInts(int hour, int minute); // "1:05"

} // namespace UtilityFunctions
