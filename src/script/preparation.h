// Turns a script as its author wrote it into one that Lua can run. Calls such as `Effects.hideGUI()` are
// directed to the game's commands, and names such as Item.Brass_Key become ids. The names are searched in the
// whole text, whatever they mean in Lua. So names in strings and comments are replaced, too.
#pragma once

#include "platform/text.h"

namespace LuaScriptUtility {

// Returns the script as Lua can run it. Throws an Error with the cause if a name in the script doesn't exist.
Text prepScript(const Text& script);
// The error that `prepScript` throws if a message box has already told the author which name doesn't exist.
struct ToldInBox : Error {
    using Error::Error;
};
// Replaces escapes by the characters that they stand for, such as "&lt;" by "<". The server stores scripts
// with these escapes.
Text reformatXMLCode(const Text& script, bool forDisplay = false);

} // namespace LuaScriptUtility
