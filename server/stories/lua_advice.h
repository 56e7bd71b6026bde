// Explains what Lua says about a mistake, so that authors who don't know Lua understand it.
#pragma once

#include <string>
#include <string_view>

namespace server {

// Returns the line of a mistake, and a text that tells the author what is wrong. `mistake` is what Lua says
// about this `line` of the `code`, for example:
//
//     'end' expected (to close 'if' at line 3) near '<eof>'
std::pair<int, std::string> inPlainWords(int line, const std::string& mistake, std::string_view code);

} // namespace server
