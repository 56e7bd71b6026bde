// The words of what reaches into every room.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID NothingIsSaved = newText("NothingIsSaved");

} // namespace TextIDs
