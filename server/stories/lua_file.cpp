#include "server/stories/lua_file.h"

#include "server/json.h"

#include <cmath>
#include <lua.hpp>
#include <memory>

namespace server {

namespace {

constexpr int MOST_STEPS = 10'000'000, MOST_DEPTH = 50;
constexpr size_t MOST_MEMORY = 128 << 20;

// Counts all that was ever asked for, so that the limit also bounds the time that copying takes.
void* allocate(void* left, void* block, size_t oldSize, size_t newSize) {
    size_t& memoryLeft = *static_cast<size_t*>(left);
    if (newSize == 0) {
        free(block);
        return nullptr;
    }
    if (newSize > oldSize) {
        if (newSize - oldSize > memoryLeft) return nullptr;
        memoryLeft -= newSize - oldSize;
    }
    return realloc(block, newSize);
}

void stop(lua_State* lua, lua_Debug*) {
    luaL_where(lua, 0);
    lua_pushliteral(lua, "the file takes too many steps");
    lua_concat(lua, 2);
    lua_error(lua);
}

// Takes the value on top of the Lua stack. A table may hold itself, or others many times over: hence the
// limits.
class Reader {
public:
    explicit Reader(lua_State* lua) : lua(lua) { lua_checkstack(lua, 3 * MOST_DEPTH); }

    LuaValue value() {
        if (--valuesLeft < 0) throw std::invalid_argument("the table holds too much");
        switch (lua_type(lua, -1)) {
        case LUA_TBOOLEAN:
            return {LuaValue::flag, double(lua_toboolean(lua, -1))};
        case LUA_TNUMBER:
            return {LuaValue::number, lua_tonumber(lua, -1)};
        case LUA_TSTRING:
            return {LuaValue::text, 0, text()};
        case LUA_TTABLE:
            return table();
        case LUA_TFUNCTION: // no key takes this number, so the mistake is told where it stands
            return {LuaValue::number, NAN};
        default:
            return {};
        }
    }

private:
    std::string text() {
        size_t size = 0;
        const char* text = lua_tolstring(lua, -1, &size);
        std::string words(text, size);
        if (!isUtf8(words)) throw std::invalid_argument("a text in it is not UTF-8");
        return words;
    }

    LuaValue table() {
        if (++depth > MOST_DEPTH) throw std::invalid_argument("a table lies too deep in others");
        LuaValue table{LuaValue::table};
        for (int i = 1;; ++i) {
            lua_rawgeti(lua, -1, i);
            if (!lua_isnil(lua, -1)) table.items.push_back(value());
            lua_pop(lua, 1);
            if (table.items.size() < size_t(i)) break;
        }
        for (lua_pushnil(lua); lua_next(lua, -2); lua_pop(lua, 1))
            if (lua_type(lua, -2) == LUA_TSTRING) table.fields[lua_tostring(lua, -2)] = value();
        --depth;
        return table;
    }

    lua_State* lua;
    int depth = 0, valuesLeft = 500'000;
};

using State = std::unique_ptr<lua_State, void (*)(lua_State*)>;

// Declarations gather in a list, each as { word, name, line, value }.
constexpr const char* DECLARED = "declared";

int takeValue(lua_State* lua) {
    lua_settop(lua, 1);
    lua_rawseti(lua, lua_upvalueindex(1), 4);
    return 0;
}

// person "Ada Quill" gives the function that takes the table behind it.
int declare(lua_State* lua) {
    if (lua_type(lua, 1) != LUA_TSTRING)
        return luaL_error(lua, "a name in quotes follows \"%s\"", lua_tostring(lua, lua_upvalueindex(1)));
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

// Lua would take a name without its quotes for nothing, and say nothing.
int refuseWord(lua_State* lua) {
    const char* word = lua_tostring(lua, 2);
    const char* advice = word && word == std::string_view("Effects")
                             ? "A script stands in quotes, or in a file inside a folder such as scripts/"
                             : lua_tostring(lua, lua_upvalueindex(1));
    return luaL_error(lua, "there is no word \"%s\". %s", word, advice);
}

void teach(lua_State* lua, const std::vector<std::string_view>& words) {
    lua_newtable(lua);
    lua_setfield(lua, LUA_REGISTRYINDEX, DECLARED);
    std::string advice = "Names and texts stand in quotes";
    for (std::string_view word : words) {
        advice.append(word == words.front() ? ", and things are declared by " : ", ").append(word);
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

// What Lua says of some common slips helps nobody who doesn't know it.
std::string inPlainWords(const std::string& mistake) {
    if (!isUtf8(mistake)) // it names one byte of the letter
        return "a letter or sign such as é or “ stands outside of a text. Quotes are written \" or '";
    if (mistake.starts_with("nesting of [[")) return "a text begins here, and the one before it has no ]]";
    if (mistake.starts_with("'}' expected"))
        return mistake + ". A comma or a } is missing there, or a \\ before a quote inside a text";
    return mistake;
}

// Lua's message about a chunk without a name is ":7: what is wrong".
std::pair<int, std::string> errorOf(lua_State* lua) {
    const std::string message = lua_tostring(lua, -1);
    const size_t end = message.find(": ");
    if (!message.starts_with(':') || end == message.npos) return {1, message}; // as when memory is used up
    return {std::max(1, atoi(message.c_str() + 1)), inPlainWords(message.substr(end + 2))};
}

// Lua runs compiled code without checking it.
bool isCompiled(const std::string& text) { return text.starts_with(LUA_SIGNATURE[0]); }

} // namespace

const LuaValue& LuaValue::operator[](std::string_view name) const {
    static const LuaValue nothing;
    auto field = fields.find(name);
    return field == fields.end() ? nothing : field->second;
}

void Source::fail(int line, const std::string& mistake) const {
    throw Mistake(shownName + ":" + std::to_string(line) + ": " + mistake);
}

LuaFile::LuaFile(const Source& source, const std::vector<std::string_view>& words) {
    if (isCompiled(source.text)) source.fail(1, "there is no text");

    size_t memoryLeft = MOST_MEMORY;
    const State state(lua_newstate(allocate, &memoryLeft), lua_close);
    lua_State* lua = state.get();
    teach(lua, words);
    lua_sethook(lua, stop, LUA_MASKCOUNT, MOST_STEPS);
    if (luaL_loadbuffer(lua, source.text.data(), source.text.size(), "=") || lua_pcall(lua, 0, 1, 0)) {
        const auto [line, mistake] = errorOf(lua);
        source.fail(line, mistake);
    }

    memoryLeft = SIZE_MAX; // out of memory outside of a protected call, Lua would end the program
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
    } catch (const std::invalid_argument& mistake) {
        source.fail(1, mistake.what());
    }
}

std::pair<int, std::string> syntaxErrorIn(const std::string& script) {
    if (isCompiled(script)) return {1, "there is no text"};
    const State state(luaL_newstate(), lua_close);
    if (luaL_loadbuffer(state.get(), script.data(), script.size(), "=")) return errorOf(state.get());
    return {};
}

} // namespace server
