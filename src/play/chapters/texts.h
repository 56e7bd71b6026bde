// The interface texts of the briefing and the chapters. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID NameText{26476, 300972};
inline constexpr TextID DescText{26477, 300973};
inline constexpr TextID Intros{26481, 300977};
inline constexpr TextID Outros{26482, 300978};
inline constexpr TextID Intro{26483, 300979};
inline constexpr TextID Outro{26484, 300980};
inline constexpr TextID ChapterIntrosOutros{26489, 300985};
inline constexpr TextID YourInventory{26491, 300987};
inline constexpr TextID InventoryIsEmpty{26492, 300988};
inline constexpr TextID NopeMessage5{26745, 301118};
inline constexpr TextID NopeMessage7{26748, 301121};
inline constexpr TextID NopeMessage8{26749, 301122};
inline constexpr TextID NopeMessage9{26750, 301123};
inline constexpr TextID NopeMessage10{26751, 301124};

} // namespace TextIDs
