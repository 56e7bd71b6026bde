// An `Entry` is a value from an author's Lua file that can also tell on which line it is. For example,
// `item["weight"].number(0)` returns the weight of an item, or 0 if the author has left the weight out. If
// the weight isn't a number, this throws a `Mistake`:
//
//     the-bell/finds.lua:12: the item "Brass Key": "weight" must be a number
#pragma once

#include "platform/codecs.h"
#include "server/stories/lua_file.h"

#include <optional>

namespace server {

class Entry {
public:
    // Creates the entry for a value. The value is somewhere from `firstLine` to `lastLine` in the file, or to
    // the end of the file if `lastLine` is 0. In messages, `thing` says what the value belongs to, for
    // example: the person "Ada Quill".
    Entry(const Source& source, const LuaValue& value, std::string thing, int firstLine = 1,
          int lastLine = 0);

    // Returns whether the author has written the value at all.
    explicit operator bool() const { return value->kind != LuaValue::none; }
    bool isText() const { return value->kind == LuaValue::text; }
    bool isTable() const { return value->kind == LuaValue::table; }

    Entry operator[](std::string_view key) const;
    // Return a copy of this entry for reporting a mistake in certain `words` of it. The message then names
    // the entry's first line that contains these words. `near` looks for the words anywhere in a line, and
    // `nearLine` looks for a line that contains nothing else.
    Entry near(std::string_view words) const;
    Entry nearLine(std::string_view words) const;
    // Returns the values of a list. A single text counts as a list of one, and a missing value as an empty
    // list.
    std::vector<Entry> items() const;
    // Returns "Ada Quill" for { "Ada Quill", at = "Inn" }: the text at the beginning of a table, without a
    // key.
    Entry first() const;
    std::vector<std::pair<std::string, Entry>> fields() const;

    // Return the value as a text, a number and so on. Throw a `Mistake` if the value has another type.
    //
    // If the author has left the value out, these functions return `otherwise`, or throw a `Mistake` if
    // `otherwise` is unset. Without `otherwise`, `text` also throws a `Mistake` for an empty text.
    std::string text(std::optional<std::string> otherwise = {}) const;
    double number(std::optional<double> otherwise = {}) const;
    int whole(std::optional<int> otherwise = {}) const;
    bool yes(bool otherwise = false) const;
    // Returns the index of the value in `words`, or 0 if the author has left the value out. Throws a
    // `Mistake` for any other value.
    int among(std::initializer_list<std::string_view> words) const;
    // Returns the numbers in a list. Throws a `Mistake` unless the list consists of exactly `count` numbers.
    // Its message ends with `example`, such as "{ width, height }".
    std::vector<double> numbers(size_t count, const std::string& example) const;
    // Returns the six digits of a colour such as "#C29D0F".
    std::string colour(const std::string& otherwise) const;

    // Throws a `Mistake` if a table has a key that isn't in `keys`, or more than `withoutKey` values without
    // a key. This finds keys that the author has misspelt. `keys` has blanks between the keys.
    void allowOnly(std::string_view keys, size_t withoutKey = 0) const;
    // Returns the file and line of the value, such as "the-bell/people.lua:12".
    std::string place() const;
    // Returns what the value belongs to, for example: the person "Ada Quill". Empty for values in story.lua.
    const std::string& owner() const { return thing; }
    [[noreturn]] void fail(const std::string& mistake) const;
    // Throws a `Mistake` that says what the value must be, such as: "price" must be a number
    [[noreturn]] void mustBe(const std::string& what) const;

private:
    Entry part(const LuaValue& value, std::string_view words) const;
    // Returns the file's text up to the value.
    std::string_view textBefore() const;
    int line() const;

    const Source* source;
    const LuaValue* value;
    std::string thing, key;
    int firstLine, lastLine;
    // Error messages name the line of a value, but Lua doesn't tell on which line it is. So the function
    // `line` searches the file for the texts in `trail`, one after the other. Each text ends with a line
    // break, and begins with a sign that says what to search for:
    //
    //     =weight       the key `weight`
    //     |Good day!    a line that contains only these words
    //     "Good day!    these words anywhere in a line
    //
    // For example, "=looks\n=open\n" leads to the first key `open` after the key `looks`.
    std::string trail;
};

std::string inQuotes(std::string_view words);
// Splits a text at each `between`, and removes the white space at the ends of the pieces.
std::vector<std::string> piecesOf(std::string_view text, char between);
// Appends `words` to a text. Puts `between` before them, unless the text is still empty.
void join(std::string& text, std::string_view between, std::string_view words);
// Returns a number as the game's rows contain it, such as "12" or "0.5". You can also pass a bool: true
// becomes "1", and false becomes "0".
std::string digitsOf(double number);

} // namespace server
