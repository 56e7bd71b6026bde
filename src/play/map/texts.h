// The interface texts of the map. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID ItemsKnown{26408, 300904};
inline constexpr TextID TakeItems{26509, 301005};
inline constexpr TextID ZoomIn{26742, 301115};
inline constexpr TextID ZoomOut{26743, 301116};
inline constexpr TextID NeighbourhoodSentence1{30039, 372053};
inline constexpr TextID SearchingNeighbourhood{30040, 372054};
inline constexpr TextID UnabletoFindAnything{30041, 372055};
inline constexpr TextID NeighbourhoodSearch{30042, 372056};

} // namespace TextIDs
