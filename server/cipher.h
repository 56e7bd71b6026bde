// The secrets that the server shares with its clients, and the function that reads requests which are
// encrypted with them.
#pragma once

#include "platform/codecs.h"

#include <array>

namespace server {

struct Cipher {
    std::string key;           // 112 hexadecimal digits
    std::array<int, 4> shifts; // by how much characters are shifted in scrambled texts
};

// Reads the secrets from a file. If there is no such file, makes new secrets and a file that only its owner
// can read.
Cipher loadOrCreateCipher(const std::string& file);

// Returns the variables of a request from its body. If `mustBeEncrypted` is false, the body may also be
// unencrypted. Throws a std::exception if the body is damaged or forged.
FormVariables readRequest(const std::string& body, const Cipher& cipher, bool mustBeEncrypted);

} // namespace server
