/*
 * Converts between moments and texts of 19 characters, using `gmtime_r` and `localtime_r` so that
 * threads share no result buffer.
 */
#include "server/clock.h"

namespace server {

std::string timeNow() {
    const std::time_t now = timeOfTest ? timeOfTest.load() : std::time(nullptr);
    std::tm parts{};
    char text[20];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", gmtime_r(&now, &parts))};
}

std::string toLocalTime(const std::string& time) {
    std::tm parts{};
    if (!strptime(time.c_str(), "%Y-%m-%d %H:%M:%S", &parts)) return time;
    // `timegm` reads the parts as UTC, where `mktime` would take them for local time.
    const std::time_t moment = timegm(&parts);
    char text[20];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", localtime_r(&moment, &parts))};
}

} // namespace server
