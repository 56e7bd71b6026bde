#include "server/stories/lua_file.h"

#include "server/json.h"

#include <filesystem>
#include <fstream>
#include <lua.hpp>
#include <memory>
#include <sstream>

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
        default:
            return {};
        }
    }

private:
    std::string text() {
        size_t size = 0;
        const char* text = lua_tolstring(lua, -1, &size);
        return {text, size};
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

std::string contentOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The folder tells one story from the other.
std::string shownNameOf(const std::filesystem::path& file) {
    return file.parent_path().filename() / file.filename();
}

} // namespace

const LuaValue& LuaValue::operator[](std::string_view name) const {
    static const LuaValue nothing;
    auto field = fields.find(name);
    return field == fields.end() ? nothing : field->second;
}

LuaFile::LuaFile(const std::string& path) : LuaFile(shownNameOf(path), contentOf(path)) {}

LuaFile::LuaFile(const std::string& shownName, const std::string& source)
    : shownName(shownName),
      source(source) {
    // Lua runs compiled code without checking it.
    if (source.empty() || source[0] == LUA_SIGNATURE[0]) fail("", "there is no text");
    if (!isUtf8(source)) fail("", "save the text as UTF-8");

    size_t memoryLeft = MOST_MEMORY;
    std::unique_ptr<lua_State, void (*)(lua_State*)> lua(lua_newstate(allocate, &memoryLeft), lua_close);
    lua_sethook(lua.get(), stop, LUA_MASKCOUNT, MOST_STEPS);
    if (luaL_loadbuffer(lua.get(), source.data(), source.size(), ("@" + shownName).c_str()) ||
        lua_pcall(lua.get(), 0, 1, 0)) {
        std::string mistake = lua_tostring(lua.get(), -1);
        if (!mistake.starts_with(shownName)) fail("", mistake); // as when the memory is used up
        throw Mistake(mistake);
    }
    if (!lua_istable(lua.get(), -1)) fail("", "the file must return a table");

    memoryLeft = SIZE_MAX; // out of memory outside of a protected call, Lua would end the program
    try {
        table = Reader(lua.get()).value();
    } catch (const std::invalid_argument& mistake) {
        fail("", mistake.what());
    }
}

void LuaFile::fail(std::string_view name, const std::string& mistake) const {
    std::istringstream lines(source);
    int number = 0, found = 1;
    for (std::string line, first; !name.empty() && std::getline(lines, line);) {
        ++number;
        std::istringstream(line) >> first;
        if (first.substr(0, first.find('=')) != name) continue;
        found = number;
        break;
    }
    throw Mistake(shownName + ":" + std::to_string(found) + ": " + mistake);
}

} // namespace server
