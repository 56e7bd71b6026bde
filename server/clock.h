// The current time. The server stores times in UTC, and converts those that players see to the time zone of
// this machine.
#pragma once

#include <atomic>
#include <ctime>
#include <string>

namespace server {

// Returns the current time in UTC, for example "2019-03-07 21:05:00". Times have this form in the database
// and in the messages to the game.
std::string timeNow();
// Converts a time from UTC to the time zone of this machine, because the game doesn't do that itself. If
// `time` isn't a valid time, returns it unchanged.
std::string toLocalTime(const std::string& time);
// The time of something that hasn't happened yet. Some records have an empty text instead, for example as the
// `dateEnded` of a play.
constexpr const char* NO_TIME = "0000-00-00 00:00:00";

// For tests that need the same times in every run: the time that `timeNow` returns. 0 means the real time.
inline std::atomic<std::time_t> timeOfTest = 0;

} // namespace server
