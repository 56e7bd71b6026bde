// Writing files that matter: for the game's own and for its server's.
#pragma once

#include <string>
#include <string_view>
#include <unistd.h>

// When the device has a file for good, also if its power fails. The end of the program harms neither.
enum class OnDevice { atOnce, soon };

// Whatever happens meanwhile, the file holds its old content or the new one, for the user's eyes only. Gives
// 0, or the system's number of what went wrong.
int writeWhole(const std::string& path, std::string_view bytes, OnDevice when = OnDevice::atOnce);

// An open file that closes itself.
struct Descriptor {
    ~Descriptor() {
        if (number >= 0) close(number);
    }
    int number = -1;
};
