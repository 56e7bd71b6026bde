#include "core/date_time.h"

using namespace std::chrono;

DateTime dateTimeOf(int year, int month, int day, int hour, int minute, int second) {
    // Scripts can set any year, but the years of std::chrono end at 32767. The calendar repeats itself every
    // 400 years: calculate the date for a year near 0, and add the remaining periods of 400 years.
    constexpr int64_t MONTHS = 400 * 12;
    constexpr seconds LENGTH = days(146'097);
    const int64_t count = int64_t(year) * 12 + month - 1;
    const year_month_day first = (std::chrono::year(0) / January + months(count % MONTHS)) / 1;
    return local_days(first) + count / MONTHS * LENGTH + hours(24 * (int64_t(day) - 1)) + hours(hour) +
           minutes(minute) + seconds(second);
}

std::optional<DateTime> convertToDateFormat(const Text& digits) {
    const std::string& all = digits.str();
    const bool isTime = all.size() == 14 && all.find_first_not_of("0123456789") == all.npos &&
                        all.find_first_not_of('0') != all.npos;
    if (!isTime) return {};
    auto part = [&](size_t from, size_t count = 2) { return std::stoi(all.substr(from, count)); };
    return dateTimeOf(part(0, 4), part(4), part(6), part(8), part(10), part(12));
}
