// The words of the loading screens. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID FirstTime{65511, 372050};

} // namespace TextIDs
