/*
 * Converts byte strings between plain, encoded, encrypted and compressed forms by wrapping Botan,
 * zlib, libpng and GLib in plain functions. The public functions stay short because private
 * helpers do the shared work: both cipher directions go through `runCipher`, URL and form decoding
 * through `percentDecode`, and both DEFLATE directions through `drain`. The only state kept here
 * between calls is the prepared cipher in `runCipher`, separate for each thread and direction, so
 * callers need no lock. Invalid input that the helpers detect ends in an exception, not in a
 * partial result.
 */
#include "platform/codecs.h"

#include "platform/limits.h"
#include "platform/text.h"

#include <botan/base64.h>
#include <botan/cipher_mode.h>
#include <botan/hash.h>
#include <botan/hex.h>
#include <botan/system_rng.h>
#include <glib.h>
#include <png.h>
#include <stdexcept>
#include <zlib.h>

namespace {

const uint8_t* bytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

template <class Bytes> std::string textOfBytes(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }

constexpr size_t BLOCK = 8;

// Botan 2 and 3 have different names for these values.
constexpr Botan::Cipher_Dir ENCRYPT{0}, DECRYPT{1};

// Encrypts or decrypts the bytes. Each thread keeps its cipher prepared for the last key: preparing a key
// takes longer than encrypting a short text, and usually there is only one key.
template <Botan::Cipher_Dir DIRECTION>
std::string runCipher(std::string bytes, std::string_view key, std::string_view initialVector) {
    if (initialVector.size() != BLOCK) throw std::invalid_argument("The initial vector has 8 bytes.");
    thread_local std::string prepared;
    thread_local auto cipher = Botan::Cipher_Mode::create_or_throw("Blowfish/CBC/NoPadding", DIRECTION);
    // `prepared` is assigned only after `set_key` has returned, so a key that Botan rejects with
    // an exception isn't remembered as prepared.
    if (prepared != key) cipher->set_key(bytesOf(key), key.size());
    prepared = key;
    // Each call starts a new CBC chain. Without this, the result would depend on the text before
    // it.
    cipher->start(bytesOf(initialVector), BLOCK);
    // Works in place and never pads, so the length must be a multiple of `BLOCK`. `encipher` and
    // `decipher` see to that.
    cipher->process(reinterpret_cast<uint8_t*>(bytes.data()), bytes.size());
    return bytes;
}

// Returns -1 if the character is no hexadecimal digit. Setting bit 32 turns capital letters into
// small ones, so "F" and "f" both give 15.
int hexValue(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    digit |= 32;
    return digit >= 'a' && digit <= 'f' ? digit - 'a' + 10 : -1;
}

std::string percentDecode(std::string_view text, bool plusIsBlank) {
    std::string decoded;
    decoded.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '+' && plusIsBlank)
            decoded += ' ';
        else if (text[i] != '%')
            decoded += text[i];
        else {
            // Both digits must lie inside the text, so "%4" at its end is refused like "%4x".
            int high = i + 2 < text.size() ? hexValue(text[i + 1]) : -1;
            int low = i + 2 < text.size() ? hexValue(text[i + 2]) : -1;
            if (high < 0 || low < 0) throw std::invalid_argument("A percent escape is broken.");
            // For "%2B" this is 2 * 16 + 11 = 43, a plus sign. It isn't read again, so an escaped
            // plus never becomes a blank.
            decoded += char(high << 4 | low);
            i += 2;
        }
    }
    return decoded;
}

} // namespace

std::string toHex(std::string_view bytes) { return Botan::hex_encode(bytesOf(bytes), bytes.size(), false); }

// The last argument makes Botan refuse blanks between the digits instead of skipping them.
std::string fromHex(std::string_view digits) {
    return textOfBytes(Botan::hex_decode(digits.data(), digits.size(), false));
}

std::string toBase64(std::string_view bytes) { return Botan::base64_encode(bytesOf(bytes), bytes.size()); }

std::string fromBase64(std::string_view text) {
    return textOfBytes(Botan::base64_decode(text.data(), text.size(), false));
}

// Hashing the two parts in turn gives the digest of their concatenation, without joining them in
// memory. The border between them leaves no trace: "ab" and "c" give the same digest as "a" and
// "bc".
std::string sha1(std::string_view bytes, std::string_view more) {
    auto hash = Botan::HashFunction::create_or_throw("SHA-1");
    hash->update(bytesOf(bytes), bytes.size());
    hash->update(bytesOf(more), more.size());
    return toHex(textOfBytes(hash->final()));
}

std::string randomBytes(size_t count) { return textOfBytes(Botan::system_rng().random_vec(count)); }

std::string encipher(std::string_view bytes, std::string_view key, std::string_view initialVector) {
    std::string whole(bytes);
    // Rounds up to whole blocks: 13 bytes become (13 + 7) / 8 * 8 = 16, while 16 stay 16 and 0
    // stay 0.
    whole.resize((bytes.size() + BLOCK - 1) / BLOCK * BLOCK, '\0');
    return runCipher<ENCRYPT>(std::move(whole), key, initialVector);
}

std::string decipher(std::string_view bytes, std::string_view key, std::string_view initialVector) {
    if (bytes.size() % BLOCK) throw std::invalid_argument("An enciphered text has whole blocks.");
    return runCipher<DECRYPT>(std::string(bytes), key, initialVector);
}

std::string uriEncode(std::string_view text) {
    constexpr std::string_view PLAIN = "-_.!~*'()";
    std::string encoded;
    encoded.reserve(text.size() * 5 / 4);
    // The bytes must be unsigned: a negative `char` would be invalid for `isalnum` and as an index
    // into the digits.
    for (unsigned char c : text) {
        if (std::isalnum(c) || PLAIN.find(char(c)) != PLAIN.npos)
            encoded += char(c);
        else
            ((encoded += '%') += "0123456789ABCDEF"[c >> 4]) += "0123456789ABCDEF"[c & 15];
    }
    return encoded;
}

std::string uriDecode(std::string_view text) { return percentDecode(text, false); }

// The result points into `text` and must not outlive its characters. For " a b ", `first` is 1 and
// the last character is at 3, so 3 + 1 - 1 = 3 characters remain.
std::string_view trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r\n");
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t\r\n") + 1 - first);
}

std::string inSmallLetters(std::string_view text) {
    std::string small;
    for (size_t at = 0; at < text.size();) appendCharacter(small, g_unichar_tolower(nextCharacter(text, at)));
    return small;
}

std::string formEncode(const FormVariables& variables) {
    std::string body;
    // Encoding escapes "&" and "=" inside names and values, so those left in the body are
    // separators.
    for (const auto& [name, value] : variables)
        body += (body.empty() ? "" : "&") + uriEncode(name) + "=" + uriEncode(value);
    return body;
}

FormVariables formDecode(std::string_view body) {
    // Limit the number of variables. Otherwise a long form like "a&a&a&" could fill the memory, because each
    // variable takes far more memory than its text.
    constexpr size_t MOST_VARIABLES = 10'000;
    FormVariables variables;
    while (!body.empty()) {
        std::string_view pair = body.substr(0, body.find('&'));
        // The last pair has no "&" after it, so the step must not pass the end of the body.
        body.remove_prefix(std::min(pair.size() + 1, body.size()));
        if (pair.empty()) continue;
        if (variables.size() == MOST_VARIABLES) throw std::invalid_argument("A form has too many variables.");
        // Split before decoding, so that an escaped "=" or "&" stays part of its text. Only the
        // first "=" separates: "a=b=c" gives the value "b=c", and "a" alone gives an empty value.
        size_t equals = std::min(pair.find('='), pair.size());
        std::string_view value = equals < pair.size() ? pair.substr(equals + 1) : std::string_view();
        variables.emplace_back(percentDecode(pair.substr(0, equals), true), percentDecode(value, true));
    }
    return variables;
}

namespace {

// Passes the input through a zlib stream and returns all of the output. Throws std::invalid_argument if zlib
// reports an error, or if the output is longer than `most` bytes.
template <class Step>
std::string drain(z_stream& stream, std::string_view input, Step step, size_t most = SIZE_MAX) {
    stream.next_in = const_cast<Bytef*>(bytesOf(input));
    stream.avail_in = uInt(input.size());
    std::string output;
    char piece[1 << 16];
    int state = Z_OK;
    while (state == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(piece);
        stream.avail_out = sizeof piece;
        state = step(&stream);
        // Append before looking at `state`, because the call that reports the end of the stream
        // can also deliver the last bytes.
        output.append(piece, sizeof piece - stream.avail_out);
        if (output.size() > most) throw std::invalid_argument("A compressed answer is too long.");
    }
    // A stream that is cut off arrives here too: zlib then reports `Z_BUF_ERROR`, as it can make
    // no more progress.
    if (state != Z_STREAM_END) throw std::invalid_argument("A compressed answer is broken.");
    return output;
}

struct Inflater : z_stream {
    // A negative window size means raw DEFLATE to zlib, and `Deflater` must use the same form. The
    // zeroed base makes zlib use its own memory functions.
    Inflater() : z_stream{} { inflateInit2(this, -MAX_WBITS); }
    ~Inflater() { inflateEnd(this); }
};

struct Deflater : z_stream {
    Deflater() : z_stream{} { deflateInit2(this, 6, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY); }
    ~Deflater() { deflateEnd(this); }
};

} // namespace

std::string deflateRaw(std::string_view bytes) {
    Deflater stream;
    // `Z_FINISH` tells zlib that all input is present. It returns `Z_OK` while output is left,
    // which keeps `drain` going.
    return drain(stream, bytes, [](z_stream* s) { return deflate(s, Z_FINISH); });
}

std::string inflateRaw(std::string_view compressed) {
    Inflater stream;
    return drain(
        stream, compressed, [](z_stream* s) { return inflate(s, Z_NO_FLUSH); }, Limits::ANSWER_BYTES);
}

// Divides each colour by the opacity, rounded to the nearest value: 0x80402000 has a = 128, so red
// becomes (64 * 255 + 64) / 128 = 128, and the result is 0x80804000. Opacity 0 must return early,
// because it can't be a divisor.
uint32_t withPlainColour(uint32_t pixel) {
    const uint32_t a = pixel >> 24;
    if (a == 0 || a == 255) return pixel;
    auto plain = [&](int shift) {
        // The limit keeps a colour larger than its opacity from spilling into the bits of its
        // neighbour.
        return std::min(255u, ((pixel >> shift & 255) * 255 + a / 2) / a) << shift;
    };
    return a << 24 | plain(16) | plain(8) | plain(0);
}

std::string pngOf(const uint32_t* pixels, int width, int height, size_t rowLength) {
    // Refuse a picture without pixels: libpng would end the program.
    if (width <= 0 || height <= 0) throw std::invalid_argument("An empty picture has no file.");
    std::string file;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    png_set_write_fn(
        png, &file,
        [](png_structp writer, png_bytep bytes, size_t count) {
            static_cast<std::string*>(png_get_io_ptr(writer))->append(reinterpret_cast<char*>(bytes), count);
        },
        nullptr);
    png_set_IHDR(png, info, png_uint_32(width), png_uint_32(height), 8, PNG_COLOR_TYPE_RGB_ALPHA,
                 PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    // No row filter and a low compression level save time at the cost of a larger file.
    png_set_filter(png, PNG_FILTER_TYPE_BASE, PNG_FILTER_NONE);
    png_set_compression_level(png, 2);
    png_write_info(png, info);
    // On a little-endian processor, the bytes of a pixel lie in memory as blue, green, red,
    // opacity, so libpng has to swap red and blue.
    png_set_bgr(png);
    std::vector<uint32_t> row(static_cast<size_t>(width));
    for (int y = 0; y < height; ++y, pixels += rowLength) {
        // PNG stores colours that aren't multiplied by the opacity. They are converted in a
        // separate row, so the caller's pixels stay unchanged.
        std::transform(pixels, pixels + width, row.begin(), withPlainColour);
        png_write_row(png, reinterpret_cast<png_bytep>(row.data()));
    }
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return file;
}
