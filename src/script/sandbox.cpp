// Lua is linked as C++ here: its errors are exceptions, which pass destructors as ours do. They are no
// std::exception, so nothing between Lua and a command may catch everything.
#include "script/sandbox.h"

#include "core/lifetime.h"
#include "script/allowance.h"
#include "script/commands/command.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <lua.hpp>

namespace {

using namespace Allowance;

constexpr const char* STOPPED = "the script was stopped, because it does too much at once";
constexpr const char* COMPILED = "compiled code can't be run";

// That of one play. A script that ends its play keeps it until it has come to its own end.
struct Lua : Object {
    void build();
    ~Lua() {
        if (state) lua_close(state);
    }

    lua_State* state = nullptr;
    size_t memoryInUse = 0;
    bool hasRunOutOfMemory = false;
    int runningChunks = 0;
};
OfPlay<Ref<Lua>> luaOfThePlay;

// --- limits ---

// A single step can go through all that there is, as when a long text is compared.
int stepsBetweenLooks(const Lua& lua) {
    constexpr size_t MOST_STEPS_BETWEEN = 1000, STEPS_TIMES_MEMORY = 1 << 28;
    return int(std::clamp<size_t>(STEPS_TIMES_MEMORY / (lua.memoryInUse + 1), 1, MOST_STEPS_BETWEEN));
}

void countSteps(lua_State* lua, lua_Debug*);

void lookEvery(lua_State* lua, int steps) {
    if (lua_gethookcount(lua) != steps) lua_sethook(lua, countSteps, LUA_MASKCOUNT, steps);
}

void* allocate(void* owner, void* block, size_t oldSize, size_t newSize) {
    Lua& lua = *static_cast<Lua*>(owner);
    if (newSize > oldSize && newSize - oldSize > MOST_MEMORY - lua.memoryInUse) {
        lua.hasRunOutOfMemory = true;
        return nullptr;
    }
    void* moved = nullptr;
    if (newSize == 0)
        std::free(block);
    else if (!(moved = std::realloc(block, newSize)))
        return nullptr;
    lua.memoryInUse = lua.memoryInUse - oldSize + newSize;
    if (newSize <= oldSize || !lua.state) return moved;
    // Not at each small growth: the count begins anew with it.
    if (const int wanted = stepsBetweenLooks(lua); lua_gethookcount(lua.state) > 2 * wanted)
        lookEvery(lua.state, wanted);
    return moved;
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
    if (!steps(lua_gethookcount(lua)) || !isInTime()) stop(lua, 0);
    void* owner = nullptr;
    lua_getallocf(lua, &owner);
    lookEvery(lua, stepsBetweenLooks(*static_cast<Lua*>(owner)));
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
        if (lua_objlen(lua, index) > LONGEST_TEXT) return ScriptValue(ScriptValue::other);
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
    if (!act()) return stop(lua, 1);
    std::optional<double> result;
    Text failure;
    try {
        result = command.run(valuesAbove(lua, 0, MOST_VALUES));
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (isSpent()) return stop(lua, 1);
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

// How many ways there are to lay a pattern over a text. Each part that can be longer or shorter multiplies
// them.
double trialsOf(std::string_view pattern, double textLength, bool isAnchored) {
    double trials = double(pattern.size() + 1) * (isAnchored ? 1 : textLength + 1), parts = 0;
    bool isInSet = false;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char sign = pattern[i];
        if (sign == '%' && i + 1 < pattern.size()) {
            sign = pattern[++i];
            if (isInSet || (sign != 'b' && !std::isdigit(static_cast<unsigned char>(sign)))) continue;
            if (sign == 'b') i += 2;
            sign = '*'; // brackets and repeated captures go through the text, too
        }
        if (sign == '[' || sign == ']') isInSet = sign == '[';
        if (isInSet) continue;
        if (sign == '?') trials *= 2;
        if (sign == '*' || sign == '+' || sign == '-') ++parts, trials *= (textLength + parts) / parts;
    }
    return trials;
}

template <bool canBeAnchored> int checkedPattern(lua_State* lua) {
    size_t textLength = 0, length = 0;
    luaL_checklstring(lua, 1, &textLength);
    const char* pattern = luaL_checklstring(lua, 2, &length);
    if (length > LONGEST_PATTERN) return luaL_error(lua, "the pattern is too long");
    if (trialsOf({pattern, length}, double(textLength), canBeAnchored && pattern[0] == '^') > MOST_TRIALS)
        return luaL_error(lua, "the pattern asks too much of so long a text");
    return isInTime() ? original(lua) : stop(lua, 1);
}

int checkedFormat(lua_State* lua) {
    size_t length = 0;
    luaL_optlstring(lua, 1, "", &length);
    return length > LONGEST_PATTERN ? luaL_error(lua, "the format is too long") : original(lua);
}

int checkedRepeat(lua_State* lua) {
    if (luaL_checkstring(lua, 1); lua_objlen(lua, 1) > 0) return original(lua);
    lua_pushliteral(lua, "");
    return 1;
}

// It moves all entries from that position on, whether they exist or not.
int checkedInsert(lua_State* lua) {
    bool isOutside = lua_gettop(lua) == 3 && luaL_checkint(lua, 2) < 0;
    return isOutside ? luaL_error(lua, "the position is out of bounds") : original(lua);
}

int countedOrder(lua_State* lua) {
    if (!steps(1)) return stop(lua, 2);
    if (lua_isnil(lua, lua_upvalueindex(1))) {
        lua_pushboolean(lua, lua_lessthan(lua, 1, 2));
    } else {
        lua_pushvalue(lua, lua_upvalueindex(1));
        lua_insert(lua, 1);
        lua_call(lua, 2, 1);
    }
    return 1;
}

int countedSort(lua_State* lua) {
    if (!lua_isnoneornil(lua, 2)) luaL_checktype(lua, 2, LUA_TFUNCTION);
    lua_settop(lua, 2);
    lua_pushcclosure(lua, countedOrder, 1);
    return original(lua);
}

// The game itself frees what is unused. Doing so at every step would take for ever.
int onlyCountMemory(lua_State* lua) {
    if (luaL_optstring(lua, 1, "collect") == std::string_view("count")) return original(lua);
    lua_pushinteger(lua, 0);
    return 1;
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
    {"_G", "collectgarbage", onlyCountMemory},
    {"string", "find", checkedPattern<true>},
    {"string", "match", checkedPattern<true>},
    {"string", "gsub", checkedPattern<true>},
    {"string", "gmatch", checkedPattern<false>},
    {"string", "gfind", checkedPattern<false>},
    {"string", "rep", checkedRepeat},
    {"table", "insert", checkedInsert},
    {"table", "sort", countedSort},
    {"os", "date", checkedFormat},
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

void Lua::build() {
    state = lua_newstate(allocate, this);
    if (!state || lua_cpcall(state, furnish, nullptr) != 0) throw Error("Lua can't be started.");
}

// What has filled the memory may still stand in a global, so that state is given up.
Ref<Lua> currentLua() {
    Ref<Lua>& lua = luaOfThePlay;
    if (lua && lua->hasRunOutOfMemory && lua->runningChunks == 0) lua = nullptr;
    if (!lua) lua = make<Lua>();
    return lua;
}

Text errorOf(const ScriptValue& raised, int status) {
    if (status == LUA_ERRMEM) return "case_script:?: not enough memory";
    if (raised.kind == ScriptValue::number) return textOf(raised.amount);
    return raised.kind == ScriptValue::text ? raised.words : "case_script:?: the error has no text";
}

} // namespace

ScriptAnswer Sandbox::run(const Text& source) {
    if (source.str().starts_with(LUA_SIGNATURE[0])) return {false, Text("case_script:1: ") + COMPILED};
    const Ref<Lua> ofPlay = currentLua();
    lua_State* lua = ofPlay->state;
    lookEvery(lua, stepsBetweenLooks(*ofPlay));

    const int base = lua_gettop(lua);
    ++ofPlay->runningChunks;
    int status = luaL_loadbuffer(lua, source.c_str(), source.str().size(), "=case_script");
    if (status == 0) status = lua_pcall(lua, 0, LUA_MULTRET, 0);
    --ofPlay->runningChunks;

    ScriptAnswer answer{status == 0};
    if (answer.isSuccess)
        answer.values = valuesAbove(lua, base, MOST_VALUES);
    else
        answer.error = errorOf(valueAt(lua, -1), status);
    lua_settop(lua, base);
    return answer;
}
