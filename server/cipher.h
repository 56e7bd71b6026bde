// The secrets that the server shares with the game, and a function that decrypts the game's requests.
#pragma once

#include "platform/codecs.h"

#include <array>

namespace server {

struct Cipher {
    std::string key;           // 112 hexadecimal digits
    std::array<int, 4> shifts; // by how much the game shifts the characters of a text to scramble it
};

// Reads the secrets from a file. If the file doesn't exist, creates it with new secrets. Only its owner can
// read the new file.
Cipher loadOrCreateCipher(const std::string& file);

// Returns the variables in the body of a request. If `mustBeEncrypted` is false, the body may also be
// unencrypted. Throws a std::exception if the body is invalid.
FormVariables readRequest(const std::string& body, const Cipher& cipher, bool mustBeEncrypted);

} // namespace server
