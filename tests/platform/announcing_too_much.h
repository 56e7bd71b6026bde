// A helper process (platform/helper.h) that announces an answer which is longer than any memory. For the test
// of such answers.
#pragma once

#include "platform/helper.h"

#include <cstdint>
#include <sys/socket.h>

inline std::string boast(const std::string&) {
    const size_t size = SIZE_MAX;
    send(STDIN_FILENO, &size, sizeof size, 0);
    return "";
}

constexpr Work ANNOUNCING_TOO_MUCH{"--boasts", 64, boast};
