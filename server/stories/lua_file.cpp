#include "server/stories/lua_file.h"

#include "platform/text.h"
#include "server/json.h"
#include "server/stories/lua_advice.h"

#include <cmath>
#include <lua.hpp>

namespace server {

namespace {

constexpr int MOST_STEPS = 1'000'000, MOST_DEPTH = 50;
// The most memory for reading one file, in bytes. Several files are read at once, so the server can need
// several times as much.
constexpr size_t MOST_MEMORY = 64 << 20;

thread_local ReadTimeLimit* timeOfStory = nullptr;

class FileLua : public GuardedLua {
public:
    FileLua() : GuardedLua(MOST_MEMORY, [this](int count) { return reasonToStop(count); }) {}

private:
    const char* reasonToStop(int count) {
        if ((steps += count) > MOST_STEPS) return "the file takes more than a million steps";
        if (!timeOfStory) return nullptr;
        // If this file alone has used a fifth of the time for the whole story, stop reading the story.
        // Something must be wrong with the file, because even long files take only a millisecond.
        if (processorSeconds() - since > timeOfStory->most.seconds / 5) ReadTimeLimit::end();
        return ReadTimeLimit::isOver() ? timeOfStory->most.mistake : nullptr;
    }

    int steps = 0;
    const double since = processorSeconds();
};

// Turns the value on top of the Lua stack into a `LuaValue`. A table can contain itself, or the same table
// many times, so there are limits for the depth and for the size.
class Reader {
public:
    explicit Reader(lua_State* lua) : lua(lua) { lua_checkstack(lua, 3 * MOST_DEPTH); }

    LuaValue value() {
        useSpace(1);
        switch (lua_type(lua, -1)) {
        case LUA_TBOOLEAN:
            return {LuaValue::flag, double(lua_toboolean(lua, -1))};
        case LUA_TNUMBER:
            return {LuaValue::number, lua_tonumber(lua, -1)};
        case LUA_TSTRING:
            return {LuaValue::text, 0, textAt(-1)};
        case LUA_TTABLE:
            return table();
        case LUA_TFUNCTION: // becomes a number that no key accepts, so that the author gets a message
            return {LuaValue::number, NAN};
        default:
            return {};
        }
    }

private:
    void useSpace(size_t amount) {
        if (amount > spaceLeft)
            throw std::invalid_argument(
                "the table holds more than 500,000 values, or texts that take as much room");
        spaceLeft -= amount;
    }

    std::string textAt(int index) {
        size_t size = 0;
        const char* text = lua_tolstring(lua, index, &size);
        useSpace(size / TEXT_IN_VALUES);
        std::string words(text, size);
        if (!isUtf8(words)) throw std::invalid_argument("a text in it is not UTF-8");
        return words;
    }

    LuaValue table() {
        if (++depth > MOST_DEPTH) throw std::invalid_argument("tables are nested more than 50 deep");
        LuaValue table{LuaValue::table};
        for (int i = 1;; ++i) {
            lua_rawgeti(lua, -1, i);
            if (!lua_isnil(lua, -1)) table.items.push_back(value());
            lua_pop(lua, 1);
            if (table.items.size() < size_t(i)) break;
        }
        for (lua_pushnil(lua); lua_next(lua, -2); lua_pop(lua, 1))
            if (lua_type(lua, -2) == LUA_TSTRING) table.fields[textAt(-2)] = value();
        --depth;
        return table;
    }

    lua_State* lua;
    int depth = 0;
    // `spaceLeft` is how many more values the file can have. Every 64 bytes of text count as a value too.
    // Otherwise a file could fill the memory by using one long text many times, because each use is copied.
    static constexpr size_t TEXT_IN_VALUES = 64;
    size_t spaceLeft = 500'000;
};

// The key in Lua's registry for the list of all declarations. Each declaration is a table with a word such as
// "person", a name, a line number, and the table or text after the name, if there is one.
constexpr const char* DECLARED = "declared";

int takeValue(lua_State* lua) {
    lua_settop(lua, 1);
    lua_rawseti(lua, lua_upvalueindex(1), 4);
    return 0;
}

// Declares a thing, as in `person "Ada Quill" { ... }`. Lua calls this function with the name, and gets the
// function `takeValue` back. If a table or a text follows the name, Lua calls `takeValue` with it.
int declare(lua_State* lua) {
    if (lua_type(lua, 1) != LUA_TSTRING)
        return luaL_error(lua, "write a name in quotes after \"%s\"", lua_tostring(lua, lua_upvalueindex(1)));
    if (lua_gettop(lua) > 1)
        return luaL_error(lua, "leave out the brackets and the comma: %s \"%s\" { ... }",
                          lua_tostring(lua, lua_upvalueindex(1)), lua_tostring(lua, 1));
    lua_Debug caller{};
    if (lua_getstack(lua, 1, &caller)) lua_getinfo(lua, "l", &caller);

    lua_createtable(lua, 4, 0);
    lua_pushvalue(lua, lua_upvalueindex(1));
    lua_rawseti(lua, -2, 1);
    lua_pushvalue(lua, 1);
    lua_rawseti(lua, -2, 2);
    lua_pushinteger(lua, caller.currentline);
    lua_rawseti(lua, -2, 3);

    lua_getfield(lua, LUA_REGISTRYINDEX, DECLARED);
    lua_pushvalue(lua, -2);
    lua_rawseti(lua, -2, int(lua_objlen(lua, -2)) + 1);
    lua_pop(lua, 1);
    lua_pushcclosure(lua, takeValue, 1);
    return 1;
}

// Raises a Lua error for an unknown word, such as a name without its quotes. Without this function, Lua would
// take the word for nil and go on.
int refuseWord(lua_State* lua) {
    const char* word = lua_tostring(lua, 2);
    const char* advice = word && word == std::string_view("Effects")
                             ? "Put a script in quotes, or in a file inside a folder such as scripts/"
                             : lua_tostring(lua, lua_upvalueindex(1));
    return luaL_error(lua, "unknown word \"%s\". %s", word, advice);
}

void defineWords(lua_State* lua, const std::vector<std::string_view>& words) {
    lua_newtable(lua);
    lua_setfield(lua, LUA_REGISTRYINDEX, DECLARED);
    std::string advice = "Names and texts need quotes";
    for (std::string_view word : words) {
        advice.append(word == words.front() ? ", and things are declared with " : ", ").append(word);
        lua_pushlstring(lua, word.data(), word.size());
        lua_pushvalue(lua, -1);
        lua_pushcclosure(lua, declare, 1);
        lua_rawset(lua, LUA_GLOBALSINDEX);
    }
    lua_newtable(lua);
    lua_pushstring(lua, advice.c_str());
    lua_pushcclosure(lua, refuseWord, 1);
    lua_setfield(lua, -2, "__index");
    lua_setmetatable(lua, LUA_GLOBALSINDEX);
}

// Returns the line of a Lua error in `code`, and a text that tells the author what is wrong. Lua's own
// message looks like ":7: what is wrong". A long text is cut off, because it can quote a word of any length.
std::pair<int, std::string> errorOf(lua_State* lua, std::string_view code) {
    constexpr size_t LONGEST = 1000;
    const std::string message = lua_tostring(lua, -1);
    const size_t end = message.find(": ");
    // Return line 1 if the message names no line, for example because memory has run out.
    if (!message.starts_with(':') || end == message.npos) return {1, message};
    auto [line, words] = inPlainWords(std::max(1, atoi(message.c_str() + 1)), message.substr(end + 2), code);
    return {line, cut(words, 0, LONGEST).str()};
}

} // namespace

const LuaValue& LuaValue::operator[](std::string_view name) const {
    static const LuaValue nothing;
    auto field = fields.find(name);
    return field == fields.end() ? nothing : field->second;
}

void Source::fail(int line, const std::string& mistake) const {
    throw Mistake(shownName + ":" + std::to_string(line) + ": " + mistake);
}

ReadTimeLimit::ReadTimeLimit(const std::string& story, const Most& most) : most(most), story(story) {
    timeOfStory = this;
}
ReadTimeLimit::~ReadTimeLimit() { timeOfStory = nullptr; }

void ReadTimeLimit::end() {
    if (timeOfStory) timeOfStory->since -= timeOfStory->most.seconds;
}

bool ReadTimeLimit::isOver() {
    return timeOfStory && processorSeconds() - timeOfStory->since > timeOfStory->most.seconds;
}

void ReadTimeLimit::check() {
    constexpr int STEPS_BETWEEN_LOOKS = 16; // looking at the time takes longer than most steps
    if (timeOfStory && ++timeOfStory->steps % STEPS_BETWEEN_LOOKS == 0 && isOver())
        throw Mistake(timeOfStory->story + ": " + timeOfStory->most.mistake);
}

LuaFile::LuaFile(const Source& source, const std::vector<std::string_view>& words) {
    FileLua guarded;
    lua_State* lua = guarded.state;
    defineWords(lua, words);
    if (guarded.load(source.text, "=") || lua_pcall(lua, 0, 1, 0)) {
        const auto [line, mistake] = errorOf(lua, source.text);
        source.fail(line, mistake);
    }

    try {
        Reader reader(lua);
        table = reader.value();
        lua_getfield(lua, LUA_REGISTRYINDEX, DECLARED);
        LuaValue all = reader.value();
        for (LuaValue& one : all.items) {
            one.items.resize(4);
            declared.push_back(
                {one.items[0].words, one.items[1].words, int(one.items[2].amount), std::move(one.items[3])});
        }
    } catch (const std::exception& mistake) {
        source.fail(1, mistake.what());
    }
}

std::pair<int, std::string> syntaxErrorIn(const std::string& script, std::string_view written) {
    FileLua guarded;
    return guarded.load(script, "=") ? errorOf(guarded.state, written) : std::pair(0, std::string());
}

} // namespace server
