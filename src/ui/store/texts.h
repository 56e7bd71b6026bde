// The words that all screens around the play share. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID NoAnswer = newText("NoAnswer");
inline constexpr TextID SendAgain = newText("SendAgain");

} // namespace TextIDs
