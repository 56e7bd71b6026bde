#include "platform/guarded_lua.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <lua.hpp>
#include <new>
#include <stdexcept>
#include <utility>

namespace {

// Handles a Lua error outside of a protected call by throwing an exception. Otherwise Lua would end the
// program.
int raise(lua_State* lua) {
    const char* message = lua_tostring(lua, -1);
    throw std::runtime_error(message ? message : "Lua has failed.");
}

struct Code {
    std::string_view rest;
    const char* name;
    int line = 1;
    bool hasBegun = false;
};

} // namespace

double processorSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

GuardedLua::GuardedLua(size_t mostMemory, Judge judge) : mostMemory(mostMemory), judge(std::move(judge)) {
    state = lua_newstate(allocate, this);
    if (!state) throw std::bad_alloc();
    lua_atpanic(state, raise);
}

GuardedLua& GuardedLua::of(lua_State* lua) {
    void* owner = nullptr;
    lua_getallocf(lua, &owner);
    return *static_cast<GuardedLua*>(owner);
}

GuardedLua::~GuardedLua() { lua_close(state); }

void* GuardedLua::allocate(void* owner, void* block, size_t oldSize, size_t newSize) {
    GuardedLua& own = *static_cast<GuardedLua*>(owner);
    if (newSize > oldSize && newSize - oldSize > own.mostMemory - own.memoryInUse) {
        own.hasRunOutOfMemory = true;
        return nullptr;
    }
    void* moved = nullptr;
    if (newSize == 0)
        std::free(block);
    else if (!(moved = std::realloc(block, newSize)))
        return nullptr;
    own.memoryInUse = own.memoryInUse - oldSize + newSize;
    // Shorten the interval between two checks only if it is more than twice as long as wanted. Each change
    // makes Lua count its steps from 0 again. If every allocation changed the interval, code that allocates
    // memory all the time might never be checked.
    if (const int wanted = own.stepsBetweenChecks();
        newSize > oldSize && own.state && lua_gethookcount(own.state) > 2 * wanted)
        own.checkEvery(wanted);
    return moved;
}

// Returns how many steps the code may take before its limits are checked again. The more memory is in use,
// the fewer steps these are, because a single step can go through all of the memory and take long.
int GuardedLua::stepsBetweenChecks() const {
    constexpr size_t MOST_STEPS_BETWEEN = 1000, STEPS_TIMES_MEMORY = 1 << 28;
    return int(std::clamp<size_t>(STEPS_TIMES_MEMORY / (memoryInUse + 1), 1, MOST_STEPS_BETWEEN));
}

void GuardedLua::checkEvery(int steps) {
    if (lua_gethookcount(state) != steps)
        lua_sethook(state, checkAtHook, LUA_MASKCOUNT | LUA_MASKCALL, steps);
}

// Checks regularly whether the running code may go on. Lua calls this function after a number of steps, and
// also whenever the code calls a function. The calls must be counted too, because a built-in function of
// Lua can call others many times in a single step. For example, `string.gsub(text, ".", string.upper)` calls
// `string.upper` for every letter of the text.
void GuardedLua::checkAtHook(lua_State* lua, lua_Debug* event) {
    GuardedLua& own = of(lua);
    const int steps = lua_gethookcount(lua);
    if (event->event == LUA_HOOKCALL && ++own.callsSinceCheck < steps) return;
    own.callsSinceCheck = 0;
    own.checkLimits(steps);
    own.checkEvery(own.stepsBetweenChecks());
}

void GuardedLua::checkLimits(int steps) {
    const char* complaint = judge(steps);
    if (!complaint) return;
    checkEvery(1);
    lua_Debug running{};
    int level = 0;
    while (lua_getstack(state, level, &running) && lua_getinfo(state, "l", &running) &&
           running.currentline < 0)
        ++level;
    luaL_where(state, level);
    lua_pushstring(state, complaint);
    lua_concat(state, 2);
    lua_error(state);
}

int GuardedLua::load(std::string_view text, const char* name) {
    checkEvery(stepsBetweenChecks());
    Code code{text, name};
    return lua_load(state, nextPiece, &code, name);
}

// Returns the next piece of the source code that is being compiled. Lua's compiler calls this function again
// and again until it has all of the code. Before each piece of the code, `judge` decides whether the compiler
// may go on. If not, this function stops it with a Lua error.
const char* GuardedLua::nextPiece(lua_State* lua, void* data, size_t* size) {
    // If Lua's compiler takes too long, it can be stopped only when it asks for the next piece of the code.
    // Keep the pieces short, because even a few words can take long to compile if they follow a lot of other
    // code.
    constexpr size_t LONGEST_PIECE = 256;
    Code& code = *static_cast<Code*>(data);
    // Put a blank before the code, so that Lua refuses compiled code with a syntax error. Lua recognises
    // compiled code only by its first character.
    if (!std::exchange(code.hasBegun, true)) return *size = 1, " ";
    GuardedLua& own = of(lua);
    if (const char* complaint = own.judge(1)) {
        own.checkEvery(1);
        if (code.name[0] == '=')
            lua_pushfstring(lua, "%s:%d: %s", code.name + 1, code.line, complaint);
        else
            lua_pushstring(lua, complaint);
        lua_error(lua);
    }
    const std::string_view piece = code.rest.substr(0, LONGEST_PIECE);
    code.rest.remove_prefix(piece.size());
    code.line += int(std::ranges::count(piece, '\n'));
    *size = piece.size();
    return piece.data();
}
