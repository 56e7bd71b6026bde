// What is said while a theme loads. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID DefaultThemesLoading{420089};

} // namespace TextIDs
