// The time that the server writes into its rows.
#pragma once

#include <atomic>
#include <ctime>
#include <string>

namespace server {

// This moment as the protocol writes it: "2019-03-07 21:05:00", in UTC.
std::string timeNow();
// Of what has not happened yet.
constexpr const char* NO_TIME = "0000-00-00 00:00:00";

// For tests that must go the same way each time. 0: the real time.
inline std::atomic<std::time_t> timeOfTest = 0;

} // namespace server
