// The Lua state in which all scripts of a play run. Its globals live on from script to script, also in
// another theme or language; a play that is begun or continued gets a new one, whatever the last story did to
// its own. Stories come from other people, so it has no way to files, programs or compiled code, and of the
// game it sees the commands and nothing else. What it may use up stands in allowance.h.
#pragma once

#include "script/value.h"

// The table in which Lua finds the commands. Authors write "Effects.", and preparation puts this in its
// place.
#define COMMANDS_IN_LUA "__effects"

namespace Sandbox {

// Runs a prepared text as one chunk. Raises an Error only when there is no Lua state to be had.
ScriptAnswer run(const Text& source);

} // namespace Sandbox
