// The interface texts of notifications. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID Newinformationaddedfor{26752, 301125};
inline constexpr TextID Clear{26763, 301136};

} // namespace TextIDs
