// A moment as this machine's clock shows it, in the player's time zone.
#pragma once

#include <ctime>

struct Moment {
    int year, month, day; // months from 1
    int hour, minute, second;
};

Moment momentAt(std::time_t time);
