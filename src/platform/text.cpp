/*
 * Turns numbers into texts and back, and translates between the UTF-8 bytes of a text and its
 * UTF-16 units and characters. `nextCharacter` decodes for all the functions that walk through a
 * text, so they agree on how many units a damaged text has. `unitAt` and `byteAt` are built on it,
 * and `cut` on those two. The functions share no state.
 */
#include "platform/text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace {

constexpr double NONE = std::numeric_limits<double>::quiet_NaN();

bool isBlank(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

// Whether a text is plain ASCII, as most are. A position in bytes is then the same as one in UTF-16 units.
bool isAscii(std::string_view text) {
    return std::none_of(text.begin(), text.end(), [](char c) { return c & 0x80; });
}

size_t unitsFor(char32_t character) { return character > 0xFFFF ? 2 : 1; }

} // namespace

Text textOf(int64_t number) { return std::to_string(number); }

// Without a precision, `to_chars` writes the fewest digits that read back as the same number, so
// 0.1 gives "0.1". From 1e21 on and below 1e-6 the text has an exponent: 1e21 gives "1e+21".
Text textOf(double number) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    // This also catches negative zero, which would otherwise become "-0".
    if (number == 0) return "0";
    char digits[400];
    auto format = std::abs(number) < 1e21 && std::abs(number) >= 1e-6 ? std::chars_format::fixed
                                                                      : std::chars_format::scientific;
    auto end = std::to_chars(digits, digits + sizeof digits, number, format).ptr;
    return std::string(digits, end);
}

// The whole text must be a number, apart from blanks around it: " 12 " gives 12, but "12px" gives
// NaN. An unset text gives NaN too, while an empty or blank one gives 0.
double numberOf(const Text& text) {
    if (!text.isSet()) return NONE;
    std::string_view s = text;
    while (!s.empty() && isBlank(s.front())) s.remove_prefix(1);
    while (!s.empty() && isBlank(s.back())) s.remove_suffix(1);
    if (s.empty()) return 0;
    if (s.size() > 2 && s[0] == '0' && (s[1] | 32) == 'x') {
        uint64_t value = 0;
        auto read = std::from_chars(s.data() + 2, s.data() + s.size(), value, 16);
        return read.ec == std::errc() && read.ptr == s.data() + s.size() ? double(value) : NONE;
    }
    if (s.front() == '+') s.remove_prefix(1);
    // `from_chars` would also accept "inf" and "nan". Both end in a letter, so this check turns
    // them away.
    if (s.empty() || !(std::isdigit(static_cast<unsigned char>(s.back())) || s.back() == '.')) return NONE;
    double value = 0;
    auto read = std::from_chars(s.data(), s.data() + s.size(), value);
    return read.ec == std::errc() && read.ptr == s.data() + s.size() ? value : NONE;
}

// Reads as far as the digits go: "12px" gives 12, "-0x1F" gives -31, and a text without a digit at
// its start gives NaN. The sum is a double, so long numbers lose precision instead of overflowing.
double leadingInteger(const Text& text) {
    std::string_view s = text;
    while (!s.empty() && isBlank(s.front())) s.remove_prefix(1);
    double sign = 1;
    if (!s.empty() && (s.front() == '-' || s.front() == '+')) {
        sign = s.front() == '-' ? -1 : 1;
        s.remove_prefix(1);
    }
    int base = 10;
    // The prefix counts only if a hexadecimal digit follows. Otherwise "0xg" is read as a decimal
    // 0 that ends at the "x".
    if (s.size() > 2 && s[0] == '0' && (s[1] | 32) == 'x' &&
        std::isxdigit(static_cast<unsigned char>(s[2]))) {
        s.remove_prefix(2);
        base = 16;
    }
    double value = 0;
    bool any = false;
    for (unsigned char c : s) {
        if (!(base == 16 ? std::isxdigit(c) : std::isdigit(c))) break;
        value = value * base + (std::isdigit(c) ? c - '0' : (c | 32) - 'a' + 10);
        any = true;
    }
    return any ? sign * value : NONE;
}

// `byte` must be less than the size of the text. It moves past a whole character, or past just one
// byte if the bytes there are no valid UTF-8, so loops always advance and pick up again at the
// next byte.
char32_t nextCharacter(std::string_view text, size_t& byte) {
    constexpr char32_t UNREADABLE = 0xFFFD;
    auto first = static_cast<unsigned char>(text[byte++]);
    if (first < 0x80) return first;
    int more = first >= 0xF0 && first < 0xF5 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
    if (more == 0 || first >= 0xF5) return UNREADABLE;
    // Keeps the low bits of the first byte: five, four or three for 1, 2 or 3 further bytes. E2 82
    // AC starts with 2, then becomes 0x82 and finally 0x20AC.
    char32_t character = first & (0x3F >> more);
    size_t at = byte;
    for (int i = 0; i < more; ++i, ++at) {
        if (at >= text.size() || (text[at] & 0xC0) != 0x80) return UNREADABLE;
        character = character << 6 | (text[at] & 0x3F);
    }
    // Rejects characters written with more bytes than they need, and the halves of UTF-16 pairs.
    constexpr char32_t SMALLEST[] = {0, 0x80, 0x800, 0x10000};
    if (character < SMALLEST[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000))
        return UNREADABLE;
    byte = at;
    return character;
}

void appendCharacter(std::string& text, char32_t c) {
    if (c < 0x80)
        text += char(c);
    else if (c < 0x800)
        (text += char(0xC0 | c >> 6)) += char(0x80 | (c & 0x3F));
    else if (c < 0x10000)
        ((text += char(0xE0 | c >> 12)) += char(0x80 | (c >> 6 & 0x3F))) += char(0x80 | (c & 0x3F));
    else
        (((text += char(0xF0 | c >> 18)) += char(0x80 | (c >> 12 & 0x3F))) += char(0x80 | (c >> 6 & 0x3F))) +=
            char(0x80 | (c & 0x3F));
}

size_t unitLength(std::string_view text) { return unitAt(text, text.size()); }

// A `byte` inside a character counts that whole character.
size_t unitAt(std::string_view text, size_t byte) {
    byte = std::min(byte, text.size());
    if (isAscii(text.substr(0, byte))) return byte;
    size_t units = 0;
    for (size_t at = 0; at < byte;) units += unitsFor(nextCharacter(text, at));
    return units;
}

size_t byteAt(std::string_view text, size_t unit) {
    if (isAscii(text.substr(0, unit))) return std::min(unit, text.size());
    size_t at = 0;
    for (size_t units = 0; at < text.size() && units < unit;) {
        size_t next = at;
        units += unitsFor(nextCharacter(text, next));
        // If `unit` falls between the two units of a character, stay at the start of that
        // character.
        if (units > unit) break;
        at = next;
    }
    return at;
}

// A character that is only half inside the range is left out at either end. In "a😀b", units 0 to 2
// give "a", and units 2 to 4 give "b".
Text cut(std::string_view text, size_t from, size_t to) {
    if (from >= to) return "";
    size_t first = byteAt(text, from);
    // Leave out the first character if `from` is in its middle, between its two UTF-16 units.
    if (first < text.size() && unitAt(text, first) < from) nextCharacter(text, first);
    size_t last = to == TO_THE_END ? text.size() : byteAt(text, to);
    return last > first ? Text(text.substr(first, last - first)) : Text("");
}

std::u16string unitsOf(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        char32_t c = nextCharacter(text, at);
        if (c > 0xFFFF) {
            // 0xD7C0 is 0xD800 less 0x40, which takes off the 0x10000 that UTF-16 subtracts first.
            // 0x1F600 becomes 0xD83D and 0xDE00.
            units += char16_t(0xD7C0 + (c >> 10));
            units += char16_t(0xDC00 + (c & 0x3FF));
        } else {
            units += char16_t(c);
        }
    }
    return units;
}

std::u32string charactersOf(std::string_view text) {
    std::u32string characters;
    characters.reserve(text.size());
    for (size_t at = 0; at < text.size();) characters += nextCharacter(text, at);
    return characters;
}

Text textOf(std::u32string_view characters) {
    std::string text;
    for (char32_t c : characters) appendCharacter(text, c);
    return text;
}
