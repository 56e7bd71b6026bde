// Dates and times as the player reads them, in the forms of the language.
#pragma once

#include "text/text_ids.h"

namespace UtilityFunctions {

// "1:05 PM" or "13:05 Uhr", from what a record holds ("13", "05") and from numbers. In English an hour before
// noon stays as the record writes it: "09:05 AM".
Text formatTime(const Text& hour, const Text& minute);
Text formatTimeIntsWithTimeOfDay(int hour, int minute);
Text formatTimeInts(int hour, int minute); // "1:05"

// The server's "2018-08-05 13:05:09", or only its date, in a form with the gaps year, MM, dd, HH, mm and ss;
// with day (5), time (1:05 PM), and month, whose name the caller has. What is no date stays as it is.
Text formatStamp(const TextID& form, const Text& stamp, const Text& month = {});

} // namespace UtilityFunctions
