// Text: UTF-8 that may be unset, which is not the same as empty. Positions that data and scripts count are
// UTF-16 units: measure and cut by them with the functions below, never by bytes.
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
    // Without characters: "" and unset alike.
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

// Numbers as texts: whole values without a decimal point, others in their shortest form (12.5), "NaN" for
// none.
Text textOf(double number);
Text textOf(int64_t number);
inline Text textOf(int number) { return textOf(int64_t(number)); }
inline Text textOf(unsigned number) { return textOf(int64_t(number)); }

// The number that a whole text spells, blanks around it allowed and "" counting as 0; NaN when it spells
// none.
double numberOf(const Text& text);
// The whole number that a text begins with ("2_4" gives 2), in decimal or behind 0x; NaN when there is none.
double leadingInteger(const Text& text);

constexpr size_t TO_THE_END = size_t(-1);

// How many UTF-16 units a text has.
size_t unitLength(std::string_view text);
// The text between two positions counted in UTF-16 units. A character that a cut would split is left out.
Text cut(std::string_view text, size_t from, size_t to = TO_THE_END);
// The position in bytes of a position in UTF-16 units, and the reverse.
size_t byteAt(std::string_view text, size_t unit);
size_t unitAt(std::string_view text, size_t byte);

// Reads the character that starts at `byte` and moves `byte` behind it. Bytes that are no UTF-8 read as
// U+FFFD.
char32_t nextCharacter(std::string_view text, size_t& byte);
void appendCharacter(std::string& text, char32_t character);
// The text as UTF-16, for code that walks it unit by unit.
std::u16string unitsOf(std::string_view text);
// The text as its characters, for code that edits it, and the reverse.
std::u32string charactersOf(std::string_view text);
Text textOf(std::u32string_view characters);
