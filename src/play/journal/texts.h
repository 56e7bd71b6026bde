// The interface texts of the journal and the events screen. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID PanLeft{32324, 372258};
inline constexpr TextID PanRight{32325, 372259};
inline constexpr TextID ThisTurnOutD{26753, 301126};
inline constexpr TextID NoEventsDiscovered{26754, 301127};
inline constexpr TextID MoreInformation = newText("MoreInformation");

} // namespace TextIDs
