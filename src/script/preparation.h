// Turns a script as its author wrote it into one that Lua can run. Calls such as `Effects.hideGUI()` are
// directed to the game's commands, and names such as Item.Brass_Key become ids. The names are searched in the
// whole text, whatever they mean in Lua. So names in strings and comments are replaced, too.
#pragma once

#include "platform/text.h"

namespace LuaScriptUtility {

// Returns the script as Lua can run it. Throws an Error with the cause if a name in the script doesn't exist.
// But some prefixes have a substitute for such a name (`instead` in script/prefixes.h). In a published story,
// the name of a missing look stays in the script, and Lua then refuses the script.
Text prepScript(const Text& script);
// The error that `prepScript` throws if a message box has already told the author which name doesn't exist.
struct ToldInBox : Error {
    using Error::Error;
};
// Replaces escapes by the characters that they stand for, such as "&lt;" by "<". Scripts from the server can
// contain these escapes. The escape "|ret;" stands for a line break. Pass true for `forDisplay` if the text
// is for a message box: the line break is then "\n" instead of "\r\n".
Text reformatXMLCode(const Text& script, bool forDisplay = false);

} // namespace LuaScriptUtility
