// Interface texts of the loading screens. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID FirstTime{65511, 372050};

} // namespace TextIDs
