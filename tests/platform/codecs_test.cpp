/*
 * Checks encryption, form encoding and compression against fixed results and by undoing what was
 * done. Broken or oversized forms and streams have to end in std::invalid_argument, not in a
 * partial result.
 */
#include "platform/codecs.h"
#include "platform/limits.h"

#include <gtest/gtest.h>

using namespace std::literals;

namespace {

std::string bytesFrom0(size_t count) {
    std::string bytes;
    for (size_t i = 0; i < count; ++i) bytes += char(i);
    return bytes;
}

} // namespace

TEST(Codecs, EncryptsAndDecryptsAsTheProtocolDemands) {
    // The key has the bytes 0 to 55 and the vector the bytes 0 to 7. The expected Base64 text
    // begins with the vector, which is put before the enciphered bytes.
    const std::string key = bytesFrom0(56), vector = bytesFrom0(8);
    struct {
        const char *form, *crypt, *check;
    } cases[] = {{"systemCall=checkLanguage&userID=0",
                  "AAECAwQFBgcCA1gzyqbNSCBxSb+3x6EbkvjDWl2nOFvXaXCi0WHJrnXmD4n0b9gn",
                  "a676f17472a6beb94cd772e05c605892bfb299a9"},
                 {"a=1", "AAECAwQFBgdT/Q/VSGz+zA==", "86eda770a6060824b090dd4df091e3bd4121279c"}};
    for (auto& c : cases) {
        std::string enciphered = encipher(c.form, key, vector);
        EXPECT_EQ(toBase64(vector + enciphered), c.crypt);
        EXPECT_EQ(sha1(c.form), c.check);
        std::string plain = decipher(enciphered, key, vector);
        // The text is filled up to whole blocks of 8 bytes, so "a=1" comes back longer than it
        // was. It ends at the first zero byte.
        EXPECT_EQ(plain.substr(0, plain.find('\0')), c.form);
    }
    // A text that fills its blocks exactly gets no extra one: 16 bytes stay 16, while 17 become
    // 24.
    EXPECT_EQ(encipher(std::string(16, 'x'), key, vector).size(), 16u);
    EXPECT_EQ(encipher(std::string(17, 'x'), key, vector).size(), 24u);
}

TEST(Codecs, AFormIsTheSameAfterEncodingAndABrokenOneIsRefused) {
    const FormVariables variables = {{"a b", "1+1=2 & more"}, {"é", "ünï|\n"}, {"empty", ""}};
    EXPECT_EQ(formDecode(formEncode(variables)), variables);
    EXPECT_EQ(formEncode({{"a", "b c+"}}), "a=b%20c%2B");
    EXPECT_EQ(formDecode("a=b+c&d"), (FormVariables{{"a", "b c"}, {"d", ""}}));
    // Each pair here is well formed. It is their number, 20,000, that gets the form refused.
    std::string endless;
    for (int i = 0; i < 20'000; ++i) endless += "a&";
    for (const std::string& broken : {"a=%"s, "a=%2"s, "a=%GG"s, endless})
        EXPECT_THROW(formDecode(broken), std::invalid_argument);
}

TEST(Codecs, ACompressedTextIsUnpackedUnlessDamagedOrTooLong) {
    std::string document;
    for (int i = 0; i < 100000; ++i) document += std::to_string(i);
    std::string stream = deflateRaw(document);
    EXPECT_LT(stream.size(), document.size());
    EXPECT_EQ(inflateRaw(stream), document);
    EXPECT_THROW(inflateRaw(stream.substr(0, stream.size() / 2)), std::invalid_argument);
    EXPECT_THROW(inflateRaw("\xFF\xFF"), std::invalid_argument);
    EXPECT_THROW(inflateRaw(deflateRaw(std::string(Limits::ANSWER_BYTES + 1, ' '))), std::invalid_argument);
}
