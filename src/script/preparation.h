// Turns a script as its author wrote it into one that Lua can run: "Effects." is pointed at the commands, and
// names such as Item.Brass_Key become ids. All of it is done on the text, without a look at Lua's grammar, so
// a name in a string or a comment counts too.
#pragma once

#include "platform/text.h"

namespace LuaScriptUtility {

// Raises an Error that tells the cause when a name stands for nothing.
Text prepScript(const Text& script);
// In place of that, when the author display has told of the name in a box.
struct ToldInBox : Error {
    using Error::Error;
};
// Undoes the escapes with which the server keeps scripts.
Text reformatXMLCode(const Text& script, bool forDisplay = false);

} // namespace LuaScriptUtility
