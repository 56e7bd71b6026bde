#include "core/columns.h"

#include <cmath>

void readField(const Json& value, Text& field) { field = value.text(); }
void readField(const Json& value, int& field) { field = value.integer(); }
void readField(const Json& value, unsigned& field) { field = unsigned(value.integer()); }
void readField(const Json& value, double& field) { field = value.number(); }
void readField(const Json& value, bool& field) { field = value.integer() != 0; }

void keepsOnNull(const Json& value, Text& field) {
    if (!value.isMissing() && !value.isNull()) field = value.text();
}

void asStoryTime(const Json& value, Text& field) { field = storyTimeOf(value.text()); }

Text storyTimeOf(const Text& serverTime) {
    std::string time = serverTime.str();
    size_t secondDash = time.find('-', time.find('-') + 1);
    bool isTime = secondDash != time.npos && time.find(' ', secondDash) != time.npos;
    // Remove the separators. If a zero is missing in `serverTime`, as in "2018-8-25 14:03:09", the result is
    // too short. The built-in server always sends all zeros.
    std::erase_if(time, [](char c) { return c == '-' || c == ' ' || c == ':'; });
    return isTime ? time : "00000000000000";
}

void asLeadingInteger(const Json& value, int& field) {
    const double number = leadingInteger(value.text());
    field = std::abs(number) <= INT32_MAX ? int(number) : 0;
}
