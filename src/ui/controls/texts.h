// The interface texts of the controls. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID DontKnow = newText("DontKnow");
inline constexpr TextID PasteScriptHere = newText("PasteScriptHere");

inline constexpr TextID Seefullsizeimage{26755, 301128};
inline constexpr TextID PleaseWait{32274, 372208};

} // namespace TextIDs
