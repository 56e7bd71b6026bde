// The interface texts of the corner buttons and their menus. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID Clues{26445, 300941};
inline constexpr TextID Sleuth{26494, 300990};
inline constexpr TextID Notebook{26495, 300991};
inline constexpr TextID MapTools{26497, 300993};
inline constexpr TextID SleuthInfo{26499, 300995};
inline constexpr TextID SolveTheCase{26502, 300998};
inline constexpr TextID LocationsDirectory{26503, 300999};
inline constexpr TextID GoToParentMap{26505, 301001};
inline constexpr TextID CenterOnSleuth{26507, 301003};
inline constexpr TextID SearchNeighbourhood{26514, 301010};

} // namespace TextIDs
