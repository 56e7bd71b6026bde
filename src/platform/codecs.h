// The codecs that the client and the story server both speak, over plain bytes: usable on any thread.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

std::string toHex(std::string_view bytes);
std::string fromHex(std::string_view digits); // raises std::invalid_argument
std::string toBase64(std::string_view bytes);
std::string fromBase64(std::string_view text);                        // raises std::invalid_argument
std::string sha1(std::string_view bytes, std::string_view more = {}); // 40 lower-case hexadecimal digits
std::string randomBytes(size_t count);                                // from the system's source for keys

// Blowfish in CBC mode. Enciphering fills the last block with zero bytes; deciphering leaves them.
std::string encipher(std::string_view bytes, std::string_view key, std::string_view initialVector);
std::string decipher(std::string_view bytes, std::string_view key, std::string_view initialVector);

// Percent-encodes all but letters, digits and - _ . ! ~ * ' ( ).
std::string uriEncode(std::string_view text);
std::string uriDecode(std::string_view text); // raises std::invalid_argument on a broken escape

// A PNG file, from pixels as cairo keeps them: the colours are multiplied by the opacity. A third larger than
// what cairo writes, and done in a quarter of the time.
std::string pngOf(const uint32_t* pixels, int width, int height, size_t rowLength);
uint32_t withPlainColour(uint32_t pixel); // such a pixel, with its colour as it was

// Without white space at its ends.
std::string_view trimmed(std::string_view text);
std::string inSmallLetters(std::string_view text); // in every alphabet that has capital ones

// Form variables (name=value&name=value), in their order. A "+" reads as a blank; a blank is written as %20.
using FormVariables = std::vector<std::pair<std::string, std::string>>;
std::string formEncode(const FormVariables& variables);
FormVariables formDecode(std::string_view body); // raises std::invalid_argument

// A raw DEFLATE stream, without a header. Inflating raises std::invalid_argument if it is broken or endless.
std::string deflateRaw(std::string_view bytes);
std::string inflateRaw(std::string_view stream);
