// The words of the controls. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID DontKnow = newText("DontKnow");
inline constexpr TextID PasteScriptHere = newText("PasteScriptHere");

} // namespace TextIDs
