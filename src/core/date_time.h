// Dates and times as they are written, by a story or by the server. They know no time zone: what happened at
// 11:17 PM did so for every player.
#pragma once

#include "platform/text.h"

#include <chrono>
#include <optional>

using DateTime = std::chrono::local_seconds;

// Parts beyond their range carry over: month 0 is the December before, and 32 January is 1 February.
DateTime dateTimeOf(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
// Of 14 digits; empty when they are no time, such as all 0.
std::optional<DateTime> convertToDateFormat(const Text& digits);
