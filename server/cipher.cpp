/*
 * Reads the variables of a request, which may be enciphered, and keeps the secrets for that in a
 * text file. The file holds the key and four numbers, separated by spaces, and is made only if it
 * doesn't exist. An enciphered form travels inside an outer form: `crypt` holds the initial vector
 * and the enciphered bytes, and `chk` the SHA-1 of the inner form. Both forms must be UTF-8.
 */
#include "server/cipher.h"

#include "platform/whole_file.h"
#include "server/json.h"

#include <cstring>
#include <filesystem>
#include <fstream>
#include <stdexcept>

namespace server {

namespace {

constexpr size_t KEY_SIZE = 56, VECTOR_SIZE = 8;

void makeCipher(const std::string& file) {
    // 56 bytes become 112 digits. Each number is from 1 to 5: a byte of 13 gives 1 + 3 = 4.
    std::string text = toHex(randomBytes(KEY_SIZE));
    // Add the numbers by which the game shifts the characters of a text to scramble it (`Cipher::shifts`).
    // The numbers are small, so that the characters of a Base64 text stay ASCII characters.
    for (unsigned char byte : randomBytes(4)) text += " " + std::to_string(1 + byte % 5);

    if (const int why = writeWhole(file, text))
        throw std::runtime_error(file + " can't be written: " + std::strerror(why) + ".");
}

FormVariables readForm(std::string_view form) {
    FormVariables variables = formDecode(form);
    for (const auto& [name, value] : variables)
        if (!isUtf8(name) || !isUtf8(value)) throw std::invalid_argument("The request is not UTF-8.");
    return variables;
}

const std::string* find(const FormVariables& variables, std::string_view name) {
    for (const auto& variable : variables)
        if (variable.first == name) return &variable.second;
    return nullptr;
}

} // namespace

Cipher loadOrCreateCipher(const std::string& file) {
    if (!std::filesystem::exists(file)) makeCipher(file);
    Cipher cipher;
    std::ifstream text(file);
    text >> cipher.key;
    for (int& shift : cipher.shifts) text >> shift;
    // One check is enough, because after a failed read all later reads fail too.
    if (!text) throw std::runtime_error(file + " is damaged.");
    return cipher;
}

FormVariables readRequest(const std::string& body, const Cipher& cipher, bool mustBeEncrypted) {
    FormVariables variables = readForm(body);
    const std::string *crypt = find(variables, "crypt"), *check = find(variables, "chk");
    // A body with `crypt` is deciphered even if encryption is optional.
    if (!crypt && !mustBeEncrypted) return variables;
    if (!crypt || !check) throw std::invalid_argument("The request is not enciphered.");

    std::string bytes = fromBase64(uriDecode(*crypt));
    if (bytes.size() < VECTOR_SIZE) throw std::invalid_argument("The request is too short.");
    std::string_view vector = std::string_view(bytes).substr(0, VECTOR_SIZE);
    std::string form = decipher(std::string_view(bytes).substr(VECTOR_SIZE), fromHex(cipher.key), vector);
    // Remove the zero bytes at the end before the check value is computed. "a=1" and five zeros
    // has its last other character at 2, so 3 characters remain. If there are only zeros, `npos` +
    // 1 wraps to 0 and the form becomes empty.
    form.resize(form.find_last_not_of('\0') + 1);
    if (sha1(form) != *check) throw std::invalid_argument("The request's check value is wrong.");
    return readForm(form);
}

} // namespace server
