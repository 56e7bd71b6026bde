// Reads a Lua file, usually from a story's folder, and turns it into plain values. The file can only declare
// things, as in `person "Ada Quill" { ... }`, and return a table. It runs without Lua's libraries, and within
// limits for time and memory.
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
    double amount = 0; // if `kind` is `number`, the number; if it is `flag`, 1 for true and 0 for false
    std::string words; // if `kind` is `text`, the text; otherwise empty
    // The values in a table: `items` has those without a key, and `fields` has those whose key is a text.
    std::vector<LuaValue> items;
    std::map<std::string, LuaValue, std::less<>> fields;

    // Returns the value of a field, or an empty value if the table doesn't have this field.
    const LuaValue& operator[](std::string_view name) const;
};

// Something that an author has to correct. Most messages begin with the file and the line:
//
//     the-bell/people.lua:12: the person "Ada Quill": there is no location "Chruch"
class Mistake : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A text file from a story's folder. Messages call it by its `shownName`, such as "the-bell/people.lua".
struct Source {
    std::string shownName, text;

    [[noreturn]] void fail(int line, const std::string& mistake) const;
};

// Limits the processor time for reading one story. Create a `ReadTimeLimit` on the thread that reads the
// story. Call `check` in every loop that an author can make long.
class ReadTimeLimit {
public:
    struct Most {
        double seconds;
        const char* mistake; // the text that the author gets if reading the story takes longer
    };
    // The limits when a game starts, and when the story is checked for its author. Tests set other seconds.
    static inline Most inGame{Limits::STORY_SECONDS, "the story takes too long to read (at most 3 seconds)"};
    static inline Most inCheck{Limits::CHECK_SECONDS,
                               "the story takes too long to read (at most half a second in a check, because "
                               "players can have slower computers)"};

    ReadTimeLimit(const std::string& story, const Most& most);
    ~ReadTimeLimit();
    ReadTimeLimit(const ReadTimeLimit&) = delete;
    // Throws a `Mistake` if the time is over. Only every 16th call looks at the time, so a single call may
    // not notice that the time is over.
    static void check();
    static bool isOver();
    // Makes the time count as over, so that the story isn't read further. Called if a single Lua file has
    // used too much of the time.
    static void end();

    const Most most;
    double since = processorSeconds();

private:
    const std::string story;
    int steps = 0;
};

// A Lua file after it has run: the things that it has declared, and the table that it has returned. The
// constructor runs the file, and throws a `Mistake` if that fails.
struct LuaFile {
    // `words` are the words that declare things in this file. If "person" is one of them, the file can
    // contain `person "Ada Quill" { ... }`.
    explicit LuaFile(const Source& source, const std::vector<std::string_view>& words = {});

    struct Declared {
        std::string word, name;
        int line = 0;
        LuaValue value; // what follows the name, such as { text = "..." }; empty if nothing follows
    };
    std::vector<Declared> declared;
    LuaValue table; // what the file returns
};

// Returns the line and the text of the first syntax error in a script, or line 0 if there is none. Doesn't
// run the script. `written` is the script as the author has written it, for the text of the error.
std::pair<int, std::string> syntaxErrorIn(const std::string& script, std::string_view written);

} // namespace server
