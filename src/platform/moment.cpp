#include "platform/moment.h"

#include <ctime>

Moment momentAt(int64_t milliseconds) {
    auto seconds = time_t(std::floor(double(milliseconds) / 1000));
    std::tm parts = {};
    localtime_r(&seconds, &parts);
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_wday,
            parts.tm_hour,        parts.tm_min,     parts.tm_sec,  milliseconds};
}

Moment momentOf(int year, int month, int day, int hour, int minute, int second) {
    std::tm parts = {};
    parts.tm_year = year - 1900;
    parts.tm_mon = month - 1;
    parts.tm_mday = day;
    parts.tm_hour = hour;
    parts.tm_min = minute;
    parts.tm_sec = second;
    parts.tm_isdst = -1; // the zone's own rule tells
    return momentAt(int64_t(std::mktime(&parts)) * 1000);
}
