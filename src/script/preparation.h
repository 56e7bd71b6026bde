// Turns a script as its author wrote it into one that Lua can run. Calls such as `Effects.hideGUI()` are
// directed to the game's commands, and names such as Item.Brass_Key become ids. This only searches the text
// and knows nothing of Lua's grammar, so names in strings and comments are replaced too.
#pragma once

#include "platform/text.h"

namespace LuaScriptUtility {

// Returns the script as Lua can run it. Throws an Error with the cause if a name in the script doesn't exist.
Text prepScript(const Text& script);
// Thrown instead of a plain Error when a box has already told the author about the name.
struct ToldInBox : Error {
    using Error::Error;
};
// Replaces the escapes with which the server stores scripts by their characters, such as "&lt;" by "<".
Text reformatXMLCode(const Text& script, bool forDisplay = false);

} // namespace LuaScriptUtility
