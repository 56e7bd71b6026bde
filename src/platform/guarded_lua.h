// Runs Lua code that strangers have written, for example the scripts of a story. The code can't use more
// memory than `mostMemory`. A `Judge` decides regularly whether the code may go on, both while it is compiled
// and while it runs.
//
// In a function that Lua calls, never use `catch (...)`: Lua errors are C++ exceptions here, and must pass.
// They aren't derived from std::exception.
#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

struct lua_Debug;
struct lua_State;

class GuardedLua {
public:
    // Decides whether the code may go on. Returns null if it may, or else the reason why not, which the
    // author of the code will read. This function is called again and again while the code is compiled and
    // while it runs. `steps` is roughly how many steps the code has taken since they were last counted. It is
    // 0 if they aren't counted at this call.
    using Judge = std::function<const char*(int steps)>;

    GuardedLua(size_t mostMemory, Judge judge);
    ~GuardedLua();
    GuardedLua(const GuardedLua&) = delete;
    static GuardedLua& of(lua_State* lua);

    // Compiles code like luaL_loadbuffer, but accepts only source code. Lua would run compiled code without
    // checking it.
    int load(std::string_view code, const char* name);

    // Asks `judge` whether the running code may go on. If not, raises a Lua error at the running line. If the
    // code catches this error with pcall, `judge` is asked again after every step, until it lets the code go
    // on.
    void checkLimits(int steps = 0);

    lua_State* state = nullptr;
    bool hasRunOutOfMemory = false;

private:
    static void* allocate(void* owner, void* block, size_t oldSize, size_t newSize);
    static void checkAtHook(lua_State* lua, lua_Debug* event);
    static const char* nextPiece(lua_State* lua, void* code, size_t* size);
    int stepsBetweenChecks() const;
    void checkEvery(int steps);

    const size_t mostMemory;
    const Judge judge;
    size_t memoryInUse = 0;
    int callsSinceCheck = 0;
};

// Returns how many seconds of processor time the current thread has used. Other threads don't count.
double processorSeconds();
