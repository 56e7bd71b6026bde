// What an author wrote as a Lua file, read into plain values. The file runs without any library and within
// limits, so that it can do nothing but declare things and return a table.
#pragma once

#include "platform/guarded_lua.h"
#include "platform/limits.h"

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

// A text file of an author.
struct Source {
    std::string shownName, text;

    [[noreturn]] void fail(int line, const std::string& mistake) const;
};

// What the processor works on the story that this thread reads. Whoever wants to could make it last, so
// whatever an author can make long asks at each of its steps whether it may go on.
class ReadTimeLimit {
public:
    explicit ReadTimeLimit(const std::string& story);
    ~ReadTimeLimit();
    ReadTimeLimit(const ReadTimeLimit&) = delete;
    // Raises a Mistake when it is over.
    static void check();
    static bool isOver();
    static void end(); // for a file that takes far longer than others

    static inline double most = Limits::STORY_SECONDS; // tests set another
    static constexpr const char* TOO_LONG = "the story takes too long to read (at most half a second)";
    double since = processorSeconds();

private:
    const std::string story;
    int steps = 0;
};

// Raises a Mistake.
struct LuaFile {
    // With "person" among the words the file can say: person "Ada Quill" { ... }
    explicit LuaFile(const Source& source, const std::vector<std::string_view>& words = {});

    struct Declared {
        std::string word, name;
        int line = 0;
        LuaValue value; // what follows the name, if anything does
    };
    std::vector<Declared> declared;
    LuaValue table; // what the file returns
};

// What Lua has against a script, without running it: its line, and why. Line 0 when it has nothing.
std::pair<int, std::string> syntaxErrorIn(const std::string& script);

} // namespace server
