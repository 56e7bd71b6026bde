// Dates and times without a time zone, as a story or the server writes them: an event at 11:17 PM has that
// time for every player.
#pragma once

#include "platform/text.h"

#include <chrono>
#include <optional>

using DateTime = std::chrono::local_seconds;

// Makes a time. Numbers outside their range carry over: month 0 is the December of the year before, and 32
// January is 1 February.
DateTime dateTimeOf(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
// Reads a time from 14 digits, such as "20180825140309". Empty if the text isn't 14 digits, or if all of them
// are 0.
std::optional<DateTime> convertToDateFormat(const Text& digits);
