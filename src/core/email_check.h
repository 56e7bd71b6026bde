// The check of e-mail addresses that the game and the story server share.
#pragma once

#include <string_view>

// Returns whether a text could be an e-mail address such as "anna@example.com". Checks only what all
// addresses have in common.
inline bool emailCheck(std::string_view text) {
    const size_t sign = text.find('@'), dot = text.rfind('.');
    return text.find_first_of(" \t\r\n") == text.npos && sign != text.npos && sign > 0 && dot != text.npos &&
           dot > sign + 1 && dot + 1 < text.size();
}
