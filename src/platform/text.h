// A text in UTF-8. It may be unset, which is not the same as "".
//
// Positions that come from the server are counted in UTF-16 units, not in bytes. To cut a text at such a
// position, use the functions below.
#pragma once

#include <compare>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <ostream>
#include <string>
#include <string_view>

class Text {
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* text) : bytes(text ? text : ""), set(text) {}
    Text(std::string text) : bytes(std::move(text)), set(true) {}
    Text(std::string_view text) : bytes(text), set(true) {}

    bool isSet() const { return set; }
    // Whether there are no characters: both "" and an unset text are empty.
    bool empty() const { return bytes.empty(); }
    const std::string& str() const { return bytes; }
    const char* c_str() const { return bytes.c_str(); }
    operator std::string_view() const { return bytes; }

    bool operator==(const Text& other) const { return set == other.set && bytes == other.bytes; }
    bool operator==(const char* other) const { return set && bytes == other; }
    std::strong_ordering operator<=>(const Text& other) const { return bytes <=> other.bytes; }
    Text& operator+=(std::string_view more) {
        bytes += more;
        set = true;
        return *this;
    }

private:
    std::string bytes;
    bool set = false;
};

inline Text operator+(const Text& a, const Text& b) { return a.str() + b.str(); }
inline Text operator+(const Text& a, const char* b) { return a.str() + b; }
inline Text operator+(const char* a, const Text& b) { return a + b.str(); }
inline std::ostream& operator<<(std::ostream& out, const Text& text) {
    return out << (text.isSet() ? text.str() : "(unset)");
}

template <> struct std::hash<Text> {
    size_t operator()(const Text& text) const { return std::hash<std::string_view>()(text); }
};

// Return a number as a text: whole numbers have no decimal point, others their shortest form (12.5), and NaN
// is "NaN".
Text textOf(double number);
Text textOf(int64_t number);
inline Text textOf(int number) { return textOf(int64_t(number)); }
inline Text textOf(unsigned number) { return textOf(int64_t(number)); }

// Converts a text to a number. A number that begins with 0x is read as hexadecimal. Blanks around the number
// are allowed, and "" counts as 0. Returns NaN if the text is unset or contains anything else.
double numberOf(const Text& text);
// Returns the whole number at the beginning of a text, such as 2 for "2_4". Blanks before it are skipped. A
// number that begins with 0x is read as hexadecimal. Returns NaN if the text begins with anything else.
double leadingInteger(const Text& text);

constexpr size_t TO_THE_END = size_t(-1);

// Returns the length of a text in UTF-16 units.
size_t unitLength(std::string_view text);
// Returns the part of a text between two positions, which are counted in UTF-16 units. A character that a
// position would split is left out.
Text cut(std::string_view text, size_t from, size_t to = TO_THE_END);
// Convert a position in UTF-16 units to one in bytes, and back.
size_t byteAt(std::string_view text, size_t unit);
size_t unitAt(std::string_view text, size_t byte);

// Returns the character that starts at `byte`, and moves `byte` behind it. Bytes that are no UTF-8 are
// returned as U+FFFD.
char32_t nextCharacter(std::string_view text, size_t& byte);
void appendCharacter(std::string& text, char32_t character);
// Returns the text as UTF-16, for code that goes through it unit by unit.
std::u16string unitsOf(std::string_view text);
// Convert a text to whole characters, and back. An emoji is one character here, but two UTF-16 units.
std::u32string charactersOf(std::string_view text);
Text textOf(std::u32string_view characters);
