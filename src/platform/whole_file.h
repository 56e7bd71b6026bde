// Writing files that matter: for the game's own and for its server's.
#pragma once

#include <string>
#include <string_view>
#include <unistd.h>

// Whatever happens meanwhile, the file holds its old content or the new one. The new one is on the device
// when this returns, for the user's eyes only. Gives 0, or the system's number of what went wrong.
int writeWhole(const std::string& path, std::string_view bytes);

// An open file that closes itself.
struct Descriptor {
    ~Descriptor() {
        if (number >= 0) close(number);
    }
    int number = -1;
};
