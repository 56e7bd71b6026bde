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
        // Ignore this error: the check below reports it, without revealing anything of the key.
    }
    if (key.size() != KEY_BYTES) throw Error("There is no valid cipher key for the server.");
    return key;
}

// Scrambles a text, or makes a scrambled text readable. The code of each UTF-16 unit is moved by one of the
// four numbers in `SHIFT_ARRAY`: the first unit by the first number, and so on, and the fifth by the first
// number again. `direction` is 1 to scramble, and -1 to undo it.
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
