// The words of notifications. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID Newinformationaddedfor{26752, 301125};
inline constexpr TextID Clear{26763, 301136};

} // namespace TextIDs
