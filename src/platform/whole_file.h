// Writes files for the game and its server, so that neither a crash nor a power failure leaves a half-written
// file.
#pragma once

#include <string>
#include <string_view>
#include <unistd.h>

// Replaces the content of a file, or makes a new file. Only the user may read the file. Returns 0, or the
// error number of the system (errno).
//
// The file is never half-written: if the program ends or the power fails during this call, the file has
// either its old content or the new one. Once the function has returned 0, it has the new one.
int writeWhole(const std::string& path, std::string_view bytes);

struct Descriptor {
    ~Descriptor() {
        if (number >= 0) close(number);
    }
    int number = -1;
};
