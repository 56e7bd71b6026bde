// Names for kinds of things in a story, in the player's language. The names of other kinds, such as `Clue`,
// are in text/common_texts.h. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID Door{25164};
inline constexpr TextID Hover{25163};
inline constexpr TextID Question{420042};
inline constexpr TextID Map{26496, 300992};
inline constexpr TextID Person{26446, 300942};

} // namespace TextIDs
