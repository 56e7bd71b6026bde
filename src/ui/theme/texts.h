// Interface texts that are shown while a theme loads. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID DefaultThemesLoading{420089};

} // namespace TextIDs
