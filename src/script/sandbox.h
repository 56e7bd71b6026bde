// The Lua state in which all scripts of a play run. Scripts can reach the game only through its commands, and
// can't use files, other programs or compiled code. script/allowance.h limits their time and memory.
//
// Global variables keep their values from one script to the next. They are lost when a play is started or
// continued, and when the scripts have used up the memory, because the play gets a new state.
#pragma once

#include "script/value.h"

// The name of the Lua table that has the commands. Authors write "Effects." in front of a command, and
// script/preparation.cpp replaces it by this name.
#define COMMANDS_IN_LUA "__effects"

namespace Sandbox {

// Runs a script that `prepScript` has prepared, and returns its results or its error. Throws an Error only if
// Lua itself can't be started.
ScriptAnswer run(const Text& source);

} // namespace Sandbox
