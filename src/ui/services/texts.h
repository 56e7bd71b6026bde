// The interface texts of the viewer for long texts. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID Page{26764, 301137};
inline constexpr TextID GotoPreviousPage{30037, 372051};
inline constexpr TextID GotoNextPage{30038, 372052};
inline constexpr TextID PlayVO{420084};
inline constexpr TextID PauseVO{420085};
inline constexpr TextID ReplayVO{420086};

} // namespace TextIDs
