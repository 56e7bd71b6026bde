// A table that an author wrote as a Lua file, read into plain values. The file runs without any library and
// within limits, so that it can do nothing but return its table.
#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace server {

struct LuaValue {
    enum Kind { none, flag, number, text, table } kind = none;
    double amount = 0;           // of a number; 0 or 1 of a flag
    std::string words;           // of a text
    std::vector<LuaValue> items; // of a table: what it lists, and what it names
    std::map<std::string, LuaValue, std::less<>> fields;

    // An empty value when the table has no such field.
    const LuaValue& operator[](std::string_view name) const;
};

// An author's mistake: "the-last-tram/story.lua:7: what is wrong there".
class Mistake : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

class LuaFile {
public:
    // Raises a Mistake.
    explicit LuaFile(const std::string& path);
    LuaFile(const std::string& shownName, const std::string& source);
    // Raises a Mistake in what the file says under a name, with the first line that begins with it.
    [[noreturn]] void fail(std::string_view name, const std::string& mistake) const;

    LuaValue table;

private:
    std::string shownName, source;
};

} // namespace server
