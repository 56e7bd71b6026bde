// Writes files for the game and its server, so that a crash of the program leaves no half-written file.
#pragma once

#include <string>
#include <string_view>
#include <unistd.h>

// When a written file is safe from a power failure: before `writeWhole` returns, or a little later, so that
// the caller needn't wait. If only the program crashes, the file is safe in both cases.
enum class OnDevice { atOnce, soon };

// Replaces the content of a file, or makes a new file. Only the user may read the file. Returns 0, or the
// error number of the system (errno).
//
// The file is never half-written: if the program ends during this call, the file has either its old content
// or the new one. With `OnDevice::atOnce`, this is also true after a power failure.
int writeWhole(const std::string& path, std::string_view bytes, OnDevice when = OnDevice::atOnce);

struct Descriptor {
    ~Descriptor() {
        if (number >= 0) close(number);
    }
    int number = -1;
};
