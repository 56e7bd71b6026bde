// A value that an author wrote, together with where it stands. Whoever reads it says what it must be, and
// what is wrong with it is told with file, line and thing:
//
//     the-bell/people.lua:12: the person "Ada Quill": there is no location "Chruch"
#pragma once

#include "platform/codecs.h"
#include "server/stories/lua_file.h"

#include <optional>

namespace server {

class Entry {
public:
    // The value stands between the two lines of its file.
    Entry(const Source& source, const LuaValue& value, std::string thing, int firstLine = 1,
          int lastLine = 0);

    // Whether the author wrote it at all.
    explicit operator bool() const { return value->kind != LuaValue::none; }
    bool isText() const { return value->kind == LuaValue::text; }
    bool isTable() const { return value->kind == LuaValue::table; }

    Entry operator[](std::string_view key) const;
    // The same value, looked for further down where these words stand, or where they are a whole line.
    Entry near(std::string_view words) const;
    Entry nearLine(std::string_view words) const;
    // Of a list. One text counts as a list of one, and what is left out as an empty one.
    std::vector<Entry> items() const;
    // What stands first in a table, without a key: the name in { "Ada Quill", at = "Inn" }.
    Entry first() const;
    std::vector<std::pair<std::string, Entry>> fields() const;

    // Each raises a Mistake for a value of another kind. Without a default the value must be there.
    std::string text(std::optional<std::string> otherwise = {}) const;
    double number(std::optional<double> otherwise = {}) const;
    int whole(std::optional<int> otherwise = {}) const;
    bool yes(bool otherwise = false) const;
    // The place of the value among words; that of the first when it is left out.
    int among(std::initializer_list<std::string_view> words) const;
    // A list of just so many numbers.
    std::vector<double> numbers(size_t count, const std::string& example) const;
    // Of "#C29D0F" the six digits.
    std::string colour(const std::string& otherwise) const;

    // A table must have no other keys than these, which have blanks between them, and no more values without
    // a key than so many: a misspelt key would otherwise be overlooked.
    void allowOnly(std::string_view keys, size_t withoutKey = 0) const;
    // "the-bell/people.lua:12", and whose value it is: the person "Ada Quill". The second is empty for
    // story.lua.
    std::string place() const;
    const std::string& owner() const { return thing; }
    [[noreturn]] void fail(const std::string& mistake) const;
    // "price" is a number
    [[noreturn]] void mustBe(const std::string& what) const;

private:
    Entry part(const LuaValue& value, std::string_view words) const;
    int line() const;

    const Source* source;
    const LuaValue* value;
    std::string thing, key;
    int firstLine, lastLine;
    // Lua doesn't tell where a value stood. These words lead to it, each found behind the one before; a line
    // for each, with "=" before a key and "|" before a whole line. They are looked for only when something is
    // wrong.
    std::string trail;
};

std::string inQuotes(std::string_view words);
// Each without the white space at its ends.
std::vector<std::string> piecesOf(std::string_view text, char between);
// Puts words at the end of a text, and `between` before them unless they are its first.
void join(std::string& text, std::string_view between, std::string_view words);
// As rows have them: 12, 0.5, and 1 for true.
std::string digitsOf(double number);

} // namespace server
