// Encodes, compresses and encrypts data in the ways that the game and the story server share: hexadecimal,
// Base64, SHA-1, Blowfish, URLs, web forms, PNG and DEFLATE. All these functions can be called on any thread.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

std::string toHex(std::string_view bytes);
std::string fromHex(std::string_view digits); // throws a std::exception if they are invalid
std::string toBase64(std::string_view bytes);
std::string fromBase64(std::string_view text); // throws a std::exception if it is invalid
// Returns the SHA-1 digest of `bytes` followed by `more`, as 40 lower-case hexadecimal digits.
std::string sha1(std::string_view bytes, std::string_view more = {});
std::string randomBytes(size_t count); // from the operating system, secure enough for keys and passwords

// Encrypt and decrypt with Blowfish in CBC mode. `encipher` adds zeros until the length is a multiple of 8
// bytes, and `decipher` doesn't remove these zeros.
std::string encipher(std::string_view bytes, std::string_view key, std::string_view initialVector);
std::string decipher(std::string_view bytes, std::string_view key, std::string_view initialVector);

// Percent-encodes all characters except the letters A to Z and a to z, digits and - _ . ! ~ * ' ( ).
std::string uriEncode(std::string_view text);
std::string uriDecode(std::string_view text); // throws std::invalid_argument at a wrong escape like %2X

// Returns a PNG file of these pixels, much faster than cairo. The colours must be multiplied by the opacity,
// as in cairo's format. `rowLength` is the number of pixels from the start of one row to the start of the
// next.
std::string pngOf(const uint32_t* pixels, int width, int height, size_t rowLength);
// Returns a pixel of cairo's format with its original colour, no longer multiplied by the opacity.
uint32_t withPlainColour(uint32_t pixel);

// Returns the text without the blanks, tabs and line breaks at its ends.
std::string_view trimmed(std::string_view text);
std::string inSmallLetters(std::string_view text); // works for all alphabets, not only the Latin one

// The names and values of a web form, in their order. As text they are name=value&name=value. `formEncode`
// writes a blank as %20, and `formDecode` also reads a "+" as a blank.
using FormVariables = std::vector<std::pair<std::string, std::string>>;
std::string formEncode(const FormVariables& variables);
FormVariables formDecode(std::string_view body); // throws std::invalid_argument if `body` is invalid

// Compress and decompress bytes as a raw DEFLATE stream, which has no header or checksum. `inflateRaw` throws
// std::invalid_argument if the stream can't be read, or its content is longer than `Limits::ANSWER_BYTES`.
std::string deflateRaw(std::string_view bytes);
std::string inflateRaw(std::string_view stream);
