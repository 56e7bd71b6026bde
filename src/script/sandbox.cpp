#include "script/sandbox.h"

#include "core/lifetime.h"
#include "platform/guarded_lua.h"
#include "script/allowance.h"
#include "script/commands/command.h"

#include <algorithm>
#include <cctype>
#include <lua.hpp>

namespace {

using namespace Allowance;

int addLibrariesAndCommands(lua_State* lua);

// The Lua state for the scripts of one play. If a script ends the play, this state exists until the script
// itself has ended.
struct Lua : Object, GuardedLua {
    Lua() : GuardedLua(MOST_MEMORY, reasonToStop) {}
    void build() {
        if (lua_cpcall(state, addLibrariesAndCommands, nullptr) != 0) throw Error("Lua can't be started.");
    }

    int runningChunks = 0;
    std::string* printed = nullptr; // output of the running script
};
OfPlay<Ref<Lua>> luaOfThePlay;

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

// The highest number of arguments that a command gets, and of results that are read from a script. No command
// needs more arguments, and only tests use the results.
constexpr int MOST_VALUES = 32;

int callCommand(lua_State* lua) {
    const auto& command = *static_cast<const Command*>(lua_touserdata(lua, lua_upvalueindex(1)));
    countAction();
    GuardedLua::of(lua).checkLimits();
    std::optional<double> result;
    Text failure;
    try {
        result = command.run(valuesAbove(lua, 0, MOST_VALUES));
    } catch (const std::exception& error) {
        failure = error.what();
    }
    GuardedLua::of(lua).checkLimits();
    if (failure.isSet()) return luaL_error(lua, "%s: %s", command.name.c_str(), failure.c_str());
    if (result) lua_pushnumber(lua, *result);
    return result ? 1 : 0;
}

// --- Lua's library, with checks before some of its functions ---

int callOriginal(lua_State* lua) { return lua_tocfunction(lua, lua_upvalueindex(1))(lua); }

int guardedLoadstring(lua_State* lua) {
    size_t length = 0;
    const char* code = luaL_checklstring(lua, 1, &length);
    if (GuardedLua::of(lua).load({code, length}, luaL_optstring(lua, 2, code)) == 0) return 1;
    lua_pushnil(lua);
    lua_insert(lua, -2);
    return 2;
}

int checkedUnpack(lua_State* lua) {
    luaL_checktype(lua, 1, LUA_TTABLE);
    int64_t first = luaL_optint(lua, 2, 1), last = luaL_optint(lua, 3, int(lua_objlen(lua, 1)));
    return last - first >= MOST_UNPACKED ? luaL_error(lua, "too many results to unpack") : callOriginal(lua);
}

// Returns the position of the "]" that ends a set of characters, such as [a-z]. The set begins at `start`. A
// "]" right at its beginning belongs to the set and doesn't end it.
size_t endOfSet(std::string_view pattern, size_t start) {
    size_t at = start + (pattern.substr(start).starts_with("[^") ? 2 : 1);
    do at += at < pattern.size() && pattern[at] == '%' ? 2 : 1;
    while (at < pattern.size() && pattern[at] != ']');
    return at;
}

// Estimates how many attempts Lua needs in the worst case to match a pattern with a text. Each part of the
// pattern that can match pieces of different lengths multiplies this number.
double trialsOf(std::string_view pattern, double textLength, bool isAnchored) {
    double trials = double(pattern.size() + 1) * (isAnchored ? 1 : textLength + 1), parts = 0;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char character = pattern[i];
        if (character == '[') i = endOfSet(pattern, i);
        if (character == '%' && i + 1 < pattern.size()) {
            character = pattern[++i];
            if (character != 'b' && !std::isdigit(static_cast<unsigned char>(character))) continue;
            if (character == 'b') i += 2;
            character = '*'; // %b and %1 can match a long piece of the text, too
        }
        if (character == '?') trials *= 2;
        if (character == '*' || character == '+' || character == '-')
            ++parts, trials *= (textLength + parts) / parts;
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
    GuardedLua::of(lua).checkLimits();
    return callOriginal(lua);
}

int lookUp(lua_State* lua) {
    lua_settop(lua, 1);
    lua_gettable(lua, lua_upvalueindex(1));
    return 1;
}

// Checks the replacement that a script gives to string.gsub. This can be a table, a text or a function.
int checkedReplacement(lua_State* lua) {
    if (lua_istable(lua, 3)) {
        // Give gsub a function that reads the table. Calls of a function are counted, so the scripts' limits
        // are checked regularly. If gsub read the table itself, nothing would be counted.
        lua_pushvalue(lua, 3);
        lua_pushcclosure(lua, lookUp, 1);
        lua_replace(lua, 3);
    } else if (lua_isstring(lua, 3)) {
        // For each match, gsub reads the whole replacement again. A long text can have many matches. So the
        // longer the text is, the shorter the replacement must be.
        constexpr double TRIALS_FOR_A_CAPTURE = 10;
        luaL_checkstring(lua, 1);
        if (double(lua_objlen(lua, 1) + 1) * double(lua_objlen(lua, 3)) * TRIALS_FOR_A_CAPTURE > MOST_TRIALS)
            return luaL_error(lua, "the replacement is too long for so long a text");
    }
    return checkedPattern<true>(lua);
}

int checkedFormat(lua_State* lua) {
    size_t length = 0;
    luaL_optlstring(lua, 1, "", &length);
    return length > LONGEST_PATTERN ? luaL_error(lua, "the format is too long") : callOriginal(lua);
}

int checkedRepeat(lua_State* lua) {
    if (luaL_checkstring(lua, 1); lua_objlen(lua, 1) > 0) return callOriginal(lua);
    lua_pushliteral(lua, "");
    return 1;
}

// Checks the list that a script gives to table.insert or table.remove. If a list has gaps, Lua may think that
// the list is far longer than it is. It would then spend a long time on entries that don't exist.
int checkedMove(lua_State* lua) {
    constexpr size_t SMALLEST_ENTRY = 16;
    if (lua_objlen(lua, 1) > MOST_MEMORY / SMALLEST_ENTRY)
        return luaL_error(lua, "the list has gaps, and Lua can't tell its length");
    GuardedLua::of(lua).checkLimits();
    return callOriginal(lua);
}

int checkedInsert(lua_State* lua) {
    bool isOutside = lua_gettop(lua) == 3 && luaL_checkint(lua, 2) < 0;
    return isOutside ? luaL_error(lua, "the position is out of bounds") : checkedMove(lua);
}

int isLess(lua_State* lua) {
    lua_pushboolean(lua, lua_lessthan(lua, 1, 2));
    return 1;
}

// Replaces table.sort, so that the scripts' limits can also stop a long sort. If a script gives no function
// that compares two entries, Lua compares numbers and texts itself, and checks no limits until the list is
// sorted. In this case, `isLess` is passed as the function, because the limits are checked regularly when
// functions are called.
int checkedSort(lua_State* lua) {
    if (!lua_isnoneornil(lua, 2)) return callOriginal(lua);
    lua_settop(lua, 1);
    lua_pushcfunction(lua, isLess);
    return callOriginal(lua);
}

// Replaces `print`: collects the output for the author, and cuts it at MOST_PRINTED bytes.
int print(lua_State* lua) {
    std::string& printed = *static_cast<Lua&>(GuardedLua::of(lua)).printed;
    const int count = lua_gettop(lua);
    for (int i = 1; i <= count; ++i) {
        lua_getglobal(lua, "tostring");
        lua_pushvalue(lua, i);
        lua_call(lua, 1, 1);
        size_t length = 0;
        const char* words = lua_tolstring(lua, -1, &length);
        if (!words) return luaL_error(lua, "'tostring' must return a string to 'print'");
        if (i > 1) printed += ' ';
        printed.append(words, std::min(length, MOST_PRINTED));
        lua_pop(lua, 1);
    }
    printed += '\n';
    if (printed.size() > MOST_PRINTED) printed.resize(MOST_PRINTED);
    return 0;
}

// Replaces collectgarbage, so that only its option "count" still works. A script that frees memory again and
// again would be very slow, and Lua frees unused memory by itself.
int onlyCountMemory(lua_State* lua) {
    if (luaL_optstring(lua, 1, "collect") == std::string_view("count")) return callOriginal(lua);
    lua_pushinteger(lua, 0);
    return 1;
}

// Replaces xpcall, which calls a function and, if it fails, the script's error handler. Lua's own xpcall
// calls the handler before the failed function has ended. If the function has failed because it exceeded a
// limit, Lua sometimes checks no limits until the function has ended. An endless loop in the handler would
// then freeze the game. So this replacement calls the handler only after the function has ended.
int checkedXpcall(lua_State* lua) {
    luaL_checkany(lua, 2);
    lua_settop(lua, 2);
    lua_insert(lua, 1); // the handler comes first now, then the function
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
    lua_CFunction replacement = nullptr; // called instead of Lua's function; null: that function is removed
};

constexpr Change changes[] = {
    {"_G", "dofile"},
    {"_G", "loadfile"},
    {"_G", "load"},
    {"_G", "newproxy"},  // removed: the step limit couldn't stop its __gc functions
    {"_G", "coroutine"}, // removed: the step limit doesn't count short coroutines
    {"_G", "loadstring", guardedLoadstring},
    {"_G", "print", print},
    {"_G", "unpack", checkedUnpack},
    {"_G", "xpcall", checkedXpcall},
    {"_G", "collectgarbage", onlyCountMemory},
    {"string", "find", checkedPattern<true>},
    {"string", "match", checkedPattern<true>},
    {"string", "gsub", checkedReplacement},
    {"string", "gmatch", checkedPattern<false>},
    {"string", "gfind", checkedPattern<false>},
    {"string", "rep", checkedRepeat},
    {"table", "insert", checkedInsert},
    {"table", "remove", checkedMove},
    {"table", "sort", checkedSort},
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

int addLibrariesAndCommands(lua_State* lua) {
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

// Returns the Lua state of the play. If this state has run out of memory and no script is running, creates a
// new one, because a global variable may still hold what has filled the memory.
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
    const Ref<Lua> ofPlay = currentLua();
    lua_State* lua = ofPlay->state;
    const int base = lua_gettop(lua);
    std::string printed;
    std::string* const outer = std::exchange(ofPlay->printed, &printed);
    ++ofPlay->runningChunks;
    int status = ofPlay->load(source, "=case_script");
    if (status == 0) status = lua_pcall(lua, 0, LUA_MULTRET, 0);
    --ofPlay->runningChunks;
    ofPlay->printed = outer;

    ScriptAnswer answer{.isSuccess = status == 0, .printed = printed};
    if (answer.isSuccess)
        answer.values = valuesAbove(lua, base, MOST_VALUES);
    else
        answer.error = errorOf(valueAt(lua, -1), status);
    lua_settop(lua, base);
    return answer;
}
