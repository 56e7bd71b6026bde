// Turns a script as its author wrote it into one that Lua can run. Calls such as `Effects.hideGUI()` are
// directed to the game's commands, and names such as Item.Brass_Key become ids. Names in strings and comments
// are replaced, too.
#pragma once

#include "platform/text.h"

namespace LuaScriptUtility {

// Returns the script in the form that Lua can run, with ids in place of names such as Item.Brass_Key. Throws
// an Error if it finds no id for a name, for example because the story has no such item. But some unknown
// names cause no Error, for example:
// - After some prefixes, every unknown name is replaced by a fixed text. For example, Introduction.Late
//   becomes null if the story has no introduction called Late.
// - In a published story, the name of a missing look stays in the script. Lua then usually refuses to run the
//   script.
Text prepScript(const Text& script);
// The error that `prepScript` throws if a message box has already told the author that a name doesn't exist.
struct ToldInBox : Error {
    using Error::Error;
};
// Replaces escapes in a script from the server by their characters, such as "&lt;" by "<". The escape "|ret;"
// stands for a line break. For a message box, pass true for `forDisplay`: the line break is then "\n" instead
// of "\r\n".
Text reformatXMLCode(const Text& script, bool forDisplay = false);

} // namespace LuaScriptUtility
