// Lua is linked as C++ here: its errors are exceptions, which pass destructors as ours do. They are no
// std::exception, so nothing between Lua and a command may catch everything.
#include "script/sandbox.h"

#include "script/allowance.h"
#include "script/commands/command.h"

#include <cstdlib>
#include <lua.hpp>

namespace {

constexpr size_t MOST_MEMORY = 64 << 20;
constexpr int STEPS_BETWEEN_LOOKS = 1000;
// Beyond these, Lua's own library overruns the machine's stack.
constexpr int MOST_UNPACKED = 8000;
constexpr size_t LONGEST_PATTERN = 1000;

constexpr const char* STOPPED = "the script was stopped, because it does too much at once";
constexpr const char* COMPILED = "compiled code can't be run";

size_t memoryInUse = 0;
bool hasRunOutOfMemory = false;
int runningChunks = 0;
std::unique_ptr<lua_State, void (*)(lua_State*)> state(nullptr, lua_close);

// --- limits ---

void* allocate(void*, void* block, size_t oldSize, size_t newSize) {
    if (newSize > oldSize && newSize - oldSize > MOST_MEMORY - memoryInUse) {
        hasRunOutOfMemory = true;
        return nullptr;
    }
    void* moved = nullptr;
    if (newSize == 0)
        std::free(block);
    else if (!(moved = std::realloc(block, newSize)))
        return nullptr;
    memoryInUse = memoryInUse - oldSize + newSize;
    return moved;
}

void countSteps(lua_State* lua, lua_Debug*);

void lookEvery(lua_State* lua, int steps) {
    if (lua_gethookcount(lua) != steps) lua_sethook(lua, countSteps, LUA_MASKCOUNT, steps);
}

// From now on every step fails, also the one behind a pcall that has caught this. Level 0 is the function
// that is running, level 1 the one that has called it.
int stop(lua_State* lua, int level) {
    lookEvery(lua, 1);
    luaL_where(lua, level);
    lua_pushstring(lua, STOPPED);
    lua_concat(lua, 2);
    return lua_error(lua);
}

void countSteps(lua_State* lua, lua_Debug*) {
    if (!Allowance::steps(lua_gethookcount(lua))) stop(lua, 0);
}

// --- the commands ---

ScriptValue valueAt(lua_State* lua, int index) {
    switch (lua_type(lua, index)) {
    case LUA_TNIL:
        return {};
    case LUA_TNUMBER:
        return lua_tonumber(lua, index);
    case LUA_TBOOLEAN:
        return ScriptValue(ScriptValue::truth, lua_toboolean(lua, index));
    case LUA_TSTRING:
        return Text(std::string(lua_tostring(lua, index), lua_objlen(lua, index)));
    default:
        return ScriptValue(ScriptValue::other);
    }
}

ScriptValues valuesAbove(lua_State* lua, int base, int most) {
    ScriptValues values;
    for (int i = base + 1; i <= std::min(lua_gettop(lua), base + most); ++i)
        values.push_back(valueAt(lua, i));
    return values;
}

// No command takes more, and a script's results are wanted only to see what it has found.
constexpr int MOST_VALUES = 32;

int callCommand(lua_State* lua) {
    const auto& command = *static_cast<const Command*>(lua_touserdata(lua, lua_upvalueindex(1)));
    if (!Allowance::act()) return stop(lua, 1);
    std::optional<double> result;
    Text failure;
    try {
        result = command.run(valuesAbove(lua, 0, MOST_VALUES));
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (Allowance::isSpent()) return stop(lua, 1);
    if (failure.isSet()) return luaL_error(lua, "%s: %s", command.name.c_str(), failure.c_str());
    if (result) lua_pushnumber(lua, *result);
    return result ? 1 : 0;
}

// --- the library, with checks before some of its functions ---

int original(lua_State* lua) { return lua_tocfunction(lua, lua_upvalueindex(1))(lua); }

int checkedLoadstring(lua_State* lua) {
    if (luaL_checkstring(lua, 1)[0] != LUA_SIGNATURE[0]) return original(lua);
    lua_pushnil(lua);
    lua_pushstring(lua, COMPILED);
    return 2;
}

int checkedUnpack(lua_State* lua) {
    luaL_checktype(lua, 1, LUA_TTABLE);
    int64_t first = luaL_optint(lua, 2, 1), last = luaL_optint(lua, 3, int(lua_objlen(lua, 1)));
    return last - first >= MOST_UNPACKED ? luaL_error(lua, "too many results to unpack") : original(lua);
}

int checkedPattern(lua_State* lua) {
    size_t length = 0;
    luaL_checklstring(lua, 2, &length);
    return length > LONGEST_PATTERN ? luaL_error(lua, "the pattern is too long") : original(lua);
}

// Lua's own calls the handler while the error is being raised, where steps may go uncounted.
int xpcallOnPcall(lua_State* lua) {
    luaL_checkany(lua, 2);
    lua_settop(lua, 2);
    lua_insert(lua, 1); // the handler, then the function
    bool isSuccess = lua_pcall(lua, 0, LUA_MULTRET, 0) == 0;
    if (isSuccess)
        lua_remove(lua, 1);
    else
        lua_pcall(lua, 1, 1, 0);
    luaL_checkstack(lua, 1, "too many results");
    lua_pushboolean(lua, isSuccess);
    lua_insert(lua, 1);
    return lua_gettop(lua);
}

struct Change {
    const char *library, *name;
    lua_CFunction replacement = nullptr; // none: it is taken away
};

constexpr Change changes[] = {
    {"_G", "dofile"},
    {"_G", "loadfile"},
    {"_G", "load"},
    {"_G", "newproxy"},  // its handlers run where no hook can stop them
    {"_G", "coroutine"}, // each one counts its steps from 0, so short ones would never be looked at
    {"_G", "loadstring", checkedLoadstring},
    {"_G", "unpack", checkedUnpack},
    {"_G", "xpcall", xpcallOnPcall},
    {"string", "find", checkedPattern},
    {"string", "match", checkedPattern},
    {"string", "gmatch", checkedPattern},
    {"string", "gfind", checkedPattern},
    {"string", "gsub", checkedPattern},
};

void openLibraries(lua_State* lua) {
    for (lua_CFunction open : {luaopen_base, luaopen_string, luaopen_table, luaopen_math, luaopen_os}) {
        lua_pushcfunction(lua, open);
        lua_call(lua, 0, 0);
    }
    for (const auto& [library, name, replacement] : changes) {
        lua_getglobal(lua, library);
        if (replacement) {
            lua_getfield(lua, -1, name);
            lua_pushcclosure(lua, replacement, 1);
        } else {
            lua_pushnil(lua);
        }
        lua_setfield(lua, -2, name);
        lua_pop(lua, 1);
    }
    lua_getglobal(lua, "os");
    lua_newtable(lua);
    for (const char* name : {"time", "date", "clock", "difftime"}) {
        lua_getfield(lua, -2, name);
        lua_setfield(lua, -2, name);
    }
    lua_setglobal(lua, "os");
}

int furnish(lua_State* lua) {
    openLibraries(lua);
    lua_newtable(lua);
    for (const Command& command : Command::all()) {
        lua_pushlightuserdata(lua, const_cast<Command*>(&command));
        lua_pushcclosure(lua, callCommand, 1);
        lua_setfield(lua, -2, command.name.c_str());
    }
    lua_setglobal(lua, COMMANDS_IN_LUA);
    return 0;
}

// What has filled the memory may still stand in a global, so that state is given up.
lua_State* luaState() {
    if (runningChunks == 0 && std::exchange(hasRunOutOfMemory, false)) state.reset();
    if (state) return state.get();
    state.reset(lua_newstate(allocate, nullptr));
    if (state && lua_cpcall(state.get(), furnish, nullptr) != 0) state.reset();
    if (!state) throw Error("Lua can't be started.");
    return state.get();
}

Text errorOf(const ScriptValue& raised, int status) {
    if (status == LUA_ERRMEM) return "case_script:?: not enough memory";
    if (raised.kind == ScriptValue::number) return textOf(raised.amount);
    return raised.kind == ScriptValue::text ? raised.words : "case_script:?: the error has no text";
}

} // namespace

ScriptAnswer Sandbox::run(const Text& source) {
    if (source.str().starts_with(LUA_SIGNATURE[0])) return {false, Text("case_script:1: ") + COMPILED};
    lua_State* lua = luaState();
    lookEvery(lua, STEPS_BETWEEN_LOOKS);

    const int base = lua_gettop(lua);
    ++runningChunks;
    int status = luaL_loadbuffer(lua, source.c_str(), source.str().size(), "=case_script");
    if (status == 0) status = lua_pcall(lua, 0, LUA_MULTRET, 0);
    --runningChunks;

    ScriptAnswer answer{status == 0};
    if (answer.isSuccess)
        answer.values = valuesAbove(lua, base, MOST_VALUES);
    else
        answer.error = errorOf(valueAt(lua, -1), status);
    lua_settop(lua, base);
    return answer;
}
