// An `Entry` is a value from an author's Lua file that also knows its place in the file. For example,
// `item["weight"].number(0)` returns the weight of an item, or 0 if the author has left it out. If the author
// has written something else than a number, this throws a `Mistake` with the file, the line and the thing:
//
//     the-bell/finds.lua:12: the item "Brass Key": "weight" is a number
#pragma once

#include "platform/codecs.h"
#include "server/stories/lua_file.h"

#include <optional>

namespace server {

class Entry {
public:
    // Messages name the `thing` to which the value belongs, such as "the person "Ada Quill"". The value is
    // between the two lines of `source`, or anywhere after the first if `lastLine` is 0.
    Entry(const Source& source, const LuaValue& value, std::string thing, int firstLine = 1,
          int lastLine = 0);

    // Returns whether the author has written the value at all.
    explicit operator bool() const { return value->kind != LuaValue::none; }
    bool isText() const { return value->kind == LuaValue::text; }
    bool isTable() const { return value->kind == LuaValue::table; }

    Entry operator[](std::string_view key) const;
    // Return the same value with a more exact place for messages: `near` finds the next place in the file
    // that has these words, and `nearLine` the next line that consists of them.
    Entry near(std::string_view words) const;
    Entry nearLine(std::string_view words) const;
    // Returns the values of a list. A single text counts as a list of one, and a missing value as an empty
    // list.
    std::vector<Entry> items() const;
    // Returns "Ada Quill" for { "Ada Quill", at = "Inn" }: the text at the beginning of a table, without a
    // key.
    Entry first() const;
    std::vector<std::pair<std::string, Entry>> fields() const;

    // Return the value as a text, a number and so on. Throw a `Mistake` if it is of another type. If the
    // author has left the value out, these functions return `otherwise`, or throw a `Mistake` if there is no
    // default.
    std::string text(std::optional<std::string> otherwise = {}) const;
    double number(std::optional<double> otherwise = {}) const;
    int whole(std::optional<int> otherwise = {}) const;
    bool yes(bool otherwise = false) const;
    // Returns the index of the value in `words`, or 0 if the author has left the value out.
    int among(std::initializer_list<std::string_view> words) const;
    // Returns the numbers in a list, which must have exactly `count` of them. `example` tells the author what
    // is expected.
    std::vector<double> numbers(size_t count, const std::string& example) const;
    // Returns the six digits of a colour such as "#C29D0F".
    std::string colour(const std::string& otherwise) const;

    // Throws a `Mistake` if a table has a key that isn't in `keys`, or more than `withoutKey` values without
    // a key. Misspelt keys would be overlooked without this. The `keys` have blanks between them.
    void allowOnly(std::string_view keys, size_t withoutKey = 0) const;
    // Return the value's place, such as "the-bell/people.lua:12", and the thing that it belongs to, such as
    // "the person "Ada Quill"". The second is empty for story.lua.
    std::string place() const;
    const std::string& owner() const { return thing; }
    [[noreturn]] void fail(const std::string& mistake) const;
    // Throws a `Mistake` that says what the value must be, such as: "price" is a number
    [[noreturn]] void mustBe(const std::string& what) const;

private:
    Entry part(const LuaValue& value, std::string_view words) const;
    int line() const;

    const Source* source;
    const LuaValue* value;
    std::string thing, key;
    int firstLine, lastLine;
    // The words that lead to the value in the file, because Lua doesn't tell on which line a value is. When a
    // message needs the line number, the words on each line of `trail` are searched from the place of the
    // words before. Their first character says what they are: "=" for a key, "|" for a whole line, and a
    // quotation mark for words that can be anywhere.
    std::string trail;
};

std::string inQuotes(std::string_view words);
// Splits a text at each `between`, and removes the white space at the ends of the pieces.
std::vector<std::string> piecesOf(std::string_view text, char between);
// Appends `words` to a text, with `between` before them unless the text is still empty.
void join(std::string& text, std::string_view between, std::string_view words);
// Returns a number as the game's rows contain it: "12", "0.5", or "1" for true.
std::string digitsOf(double number);

} // namespace server
