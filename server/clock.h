// The time that the server writes into its rows.
#pragma once

#include <atomic>
#include <ctime>

namespace server {

// For tests that must go the same way each time. 0: the real time.
inline std::atomic<std::time_t> timeOfTest = 0;

} // namespace server
