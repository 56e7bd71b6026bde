#include "core/encryption_utility.h"

#include "platform/codecs.h"
#include "platform/object.h"

#include <stdexcept>

namespace {

constexpr size_t KEY_BYTES = 56, VECTOR_BYTES = 8;

std::string keyBytes() {
    std::string key;
    try {
        key = fromHex(Global::BLOWFISH_KEY);
    } catch (const std::exception&) {
        // Ignore this error, because its message may contain a part of the key. The check below throws an
        // Error without such details.
    }
    if (key.size() != KEY_BYTES) throw Error("There is no valid cipher key for the server.");
    return key;
}

// Scrambles a text if `direction` is 1, and undoes this if it is -1. Scrambling adds a number from
// `SHIFT_ARRAY` to each UTF-16 unit. The four numbers are used in turn.
std::string shifted(std::string_view text, int direction) {
    std::string moved;
    size_t i = 0;
    for (char16_t unit : unitsOf(text))
        appendCharacter(moved, char16_t(unit + direction * EncryptionUtility::SHIFT_ARRAY[i++ % 4]));
    return moved;
}

} // namespace

Text Global::CalculateSHA1(const Text& text) { return sha1(text); }

Text EncryptionUtility::blowfishEncrypt(const Text& text) {
    std::string vector = randomBytes(VECTOR_BYTES);
    return uriEncode(toBase64(vector + encipher(text, keyBytes(), vector)));
}

Text EncryptionUtility::shiftEncrypt(const Text& text) {
    return IS_SHIFTED_FLAG + uriEncode(shifted(toBase64(text), 1));
}

Text EncryptionUtility::shiftDecrypt(const Text& text) {
    std::string_view scrambled = text;
    if (scrambled.starts_with(IS_SHIFTED_FLAG))
        scrambled.remove_prefix(std::string_view(IS_SHIFTED_FLAG).size());
    try {
        return fromBase64(shifted(uriDecode(scrambled), -1));
    } catch (const std::invalid_argument& broken) {
        throw Error("URIError", broken.what());
    }
}
