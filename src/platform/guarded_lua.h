// Lua for what strangers have written. Its steps are counted, and somebody asked whether it may go on, while
// it is compiled, while it runs, and at every call, also where one function of Lua's library calls another.
//
// Lua is linked as C++ here: its errors are exceptions, which pass destructors as ours do. They are no
// std::exception, so nothing between Lua and a function of ours may catch everything.
#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

struct lua_Debug;
struct lua_State;

class GuardedLua {
public:
    // Notes that so many steps were taken. What is told to the author when no more may come, null otherwise.
    using Judge = std::function<const char*(int steps)>;

    GuardedLua(size_t mostMemory, Judge judge);
    ~GuardedLua();
    GuardedLua(const GuardedLua&) = delete;
    static GuardedLua& of(lua_State* lua);

    // As luaL_loadbuffer does, but never takes compiled code, which Lua would run without checking it.
    int load(std::string_view code, const char* name);

    // An error at the line that is running, if the judge lets nothing more come. From then on every step
    // fails, also the one behind a pcall that has caught it, until something is loaded that may run.
    void ask(int steps = 0);

    lua_State* state = nullptr;
    bool hasRunOutOfMemory = false;

private:
    static void* allocate(void* owner, void* block, size_t oldSize, size_t newSize);
    static void look(lua_State* lua, lua_Debug* event);
    static const char* nextPiece(lua_State* lua, void* code, size_t* size);
    int stepsBetweenLooks() const;
    void lookEvery(int steps);

    const size_t mostMemory;
    const Judge judge;
    size_t memoryInUse = 0;
    int callsSinceLook = 0;
};

// What this thread alone has worked: others work beside it.
double processorSeconds();
