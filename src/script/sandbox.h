// The Lua state in which all scripts of a play run. Its globals are kept from script to script, also when the
// player changes the theme or the language. Each play that is started or continued gets a new state, and so
// does a play whose scripts have used up the memory.
//
// Stories come from strangers, so scripts can't reach files, other programs or compiled code. They can reach
// the game only through its commands. script/allowance.h limits how much time and memory they can use.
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
