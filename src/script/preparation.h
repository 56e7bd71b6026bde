// Turns a script as its author wrote it into one that Lua can run. Calls such as `Effects.hideGUI()` are
// directed to the game's commands, and names such as Item.Brass_Key become ids. Names in strings and comments
// are replaced, too.
#pragma once

#include "platform/text.h"

namespace LuaScriptUtility {

// Returns the script as Lua can run it. Throws an Error if a name in the script doesn't exist, with two
// exceptions:
// - Some prefixes have a substitute for such a name (`instead` in script/prefixes.h).
// - In a published story, the name of a missing look stays in the script, and Lua then refuses the script.
Text prepScript(const Text& script);
// The error that `prepScript` throws if a message box has already told the author which name doesn't exist.
struct ToldInBox : Error {
    using Error::Error;
};
// Replaces escapes in a script from the server by their characters, such as "&lt;" by "<". The escape "|ret;"
// stands for a line break. For a message box, pass true for `forDisplay`: the line break is then "\n" instead
// of "\r\n".
Text reformatXMLCode(const Text& script, bool forDisplay = false);

} // namespace LuaScriptUtility
