// The secrets that a client shares with its server, and the reading of what it enciphers with them.
#pragma once

#include "platform/codecs.h"

#include <array>

namespace server {

struct Cipher {
    std::string key;           // 112 hexadecimal digits
    std::array<int, 4> shifts; // of scrambled texts
};

// The file's secrets. They are made when there is no such file, which only its owner may ever read.
Cipher keptCipher(const std::string& file);

// The variables of a request's body. A plain body is read only where the cipher is not demanded. Raises
// std::invalid_argument when the body is broken or forged.
FormVariables readRequest(const std::string& body, const Cipher& cipher, bool isDemanded);

} // namespace server
