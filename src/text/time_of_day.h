// Turns dates and times into words for the player. Each language writes them in its own way: "1:05 PM" in
// English, "13:05 Uhr" in German.
#pragma once

#include "text/text_ids.h"

namespace UtilityFunctions {

// Return a time of day in the player's language, such as "1:05 PM" or "13:05 Uhr". `formatTime` takes texts,
// such as "09" and "05", and keeps the zero before the hour in English: "09:05 AM".
Text formatTime(const Text& hour, const Text& minute);
Text formatTimeIntsWithTimeOfDay(int hour, int minute);
Text formatTimeInts(int hour, int minute); // without "PM" or "Uhr": 13:05 is "1:05" in English

// Returns a date and time of the server in the player's language. `stamp` is the date and time, such as
// "2018-08-05 13:05:09". `form` is an interface text with gaps, such as TextIDs::JournalTime. The gaps get
// these words:
//
//     {year} 2018    {MM} 08    {dd} 05    {HH} 13    {mm} 05    {ss} 09
//     {day} 5        {time} 1:05 PM        {month} the parameter `month`, such as "August"
//
// If `form` has no gap for the time, `stamp` can be a date without a time. If `stamp` is a word such as
// "never", returns this word.
Text formatStamp(const TextID& form, const Text& stamp, const Text& month = {});

} // namespace UtilityFunctions
