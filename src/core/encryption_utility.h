// The two codecs that the client shares with its server: the cipher of requests, and the scrambling of some
// texts.
#pragma once

#include "core/lifetime.h"
#include "platform/text.h"

#include <array>

namespace Global {

// With the cipher on, every request travels as `crypt` and `chk`.
inline OfRun<bool> BLOWFISH_ENABLED = true;
// 56 bytes as 112 hexadecimal digits, the same as the server's.
inline OfRun<Text> BLOWFISH_KEY;

// 40 lower-case hexadecimal digits.
Text CalculateSHA1(const Text& text);

} // namespace Global

class EncryptionUtility {
public:
    static constexpr const char* IS_SHIFTED_FLAG = "shf|";
    static inline OfRun<std::array<int, 4>> SHIFT_ARRAY{}; // the same as the server's

    // The value of `crypt`: a fresh initial vector and the enciphered form text. Raises an Error without a
    // valid key.
    static Text blowfishEncrypt(const Text& text);

    // Raises an Error when a scrambled text can't be read.
    static Text shiftDecrypt(const Text& text);
    static Text shiftEncrypt(const Text& text);
};
