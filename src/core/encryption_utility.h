// The two ways in which the game and its server protect their data: requests are encrypted, and some texts
// are scrambled.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <array>

namespace Global {

// Whether requests are encrypted. An encrypted request has only two variables: `crypt` is the encrypted text
// of the request, and `chk` is the SHA-1 digest of the text before its encryption.
inline OfRun<bool> BLOWFISH_ENABLED = true;
// The key for requests, which the server has too: 56 bytes, written as 112 hexadecimal digits.
inline OfRun<Text> BLOWFISH_KEY;

// Returns the SHA-1 digest of a text, as 40 lower-case hexadecimal digits.
Text CalculateSHA1(const Text& text);

} // namespace Global

class EncryptionUtility {
public:
    static constexpr const char* IS_SHIFTED_FLAG = "shf|";
    // The numbers that `shiftEncrypt` adds to the characters of a text. app/connect.cpp sets them. The server
    // has the same numbers.
    static inline OfRun<std::array<int, 4>> SHIFT_ARRAY{};

    // Encrypts the text of a request with `BLOWFISH_KEY`. The result is different each time, even for the
    // same text. Throws an Error if the key is missing or isn't valid.
    static Text blowfishEncrypt(const Text& text);

    // `shiftEncrypt` scrambles a text, and `shiftDecrypt` makes a scrambled text readable again.
    // `shiftDecrypt` throws a std::exception if the text can't be read.
    static Text shiftDecrypt(const Text& text);
    static Text shiftEncrypt(const Text& text);
};
