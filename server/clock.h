// The time that the server writes into its rows, and the one that it tells.
#pragma once

#include <atomic>
#include <ctime>
#include <string>

namespace server {

// This moment as the protocol writes it: "2019-03-07 21:05:00", in UTC.
std::string timeNow();
// The same moment as this machine's clock shows it: clients show times as they get them. What is no time
// stays.
std::string onPlayersClock(const std::string& time);
// Of what has not happened yet.
constexpr const char* NO_TIME = "0000-00-00 00:00:00";

// For tests that must go the same way each time. 0: the real time.
inline std::atomic<std::time_t> timeOfTest = 0;

} // namespace server
