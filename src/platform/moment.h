// A date and time in the player's time zone, as this machine's clock shows them.
#pragma once

#include <ctime>

struct Moment {
    int year, month, day; // month 1 is January
    int hour, minute, second;
};

Moment momentAt(std::time_t time);
