// Turns dates and times into words for the player. Each language has its own form for them, such as "1:05 PM"
// in English and "13:05 Uhr" in German.
#pragma once

#include "text/text_ids.h"

namespace UtilityFunctions {

// Return a time of day, such as "1:05 PM" or "13:05 Uhr". `formatTime` takes the texts of a record, such as
// "13" and "05". In English, it keeps the leading zero of an hour such as "09": "09:05 AM".
Text formatTime(const Text& hour, const Text& minute);
Text formatTimeIntsWithTimeOfDay(int hour, int minute);
Text formatTimeInts(int hour, int minute); // without AM and PM: "1:05"

// Returns a date that the server has sent, such as "2018-08-05 13:05:09" or "2018-08-05", in the form of an
// interface text such as TextIDs::JournalTime. Returns `stamp` itself if it isn't a date.
//
// The text `form` can have gaps for the parts of `stamp`, named year, MM, dd, HH, mm and ss. It can also have
// the gaps day ("5" instead of "05"), time ("1:05 PM") and month, which gets the parameter `month`.
Text formatStamp(const TextID& form, const Text& stamp, const Text& month = {});

} // namespace UtilityFunctions
