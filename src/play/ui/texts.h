// The interface texts of this folder, and those that several folders of play/ share. text/text_ids.h explains
// how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID BackToStore{26258, 300725};
inline constexpr TextID TopicsAndItems{420040};
inline constexpr TextID StartingInformation{26414, 300910};
inline constexpr TextID Notes{26424, 300920};
inline constexpr TextID Events{26427, 300939};
inline constexpr TextID DateDiscovered{26451, 300947};
inline constexpr TextID Introduction{26490, 300986};
inline constexpr TextID Journal{26501, 300997};
inline constexpr TextID Talk{26511, 301007};
inline constexpr TextID ItAppearsYouCantLeaveThisArea{26516, 301012};
inline constexpr TextID CantGoToParentMap{26517, 301013};
inline constexpr TextID CloseC{26534, 301030};
inline constexpr TextID CloseTheScreen{26539, 301035};
inline constexpr TextID NopeMessage4{26549, 301045};
inline constexpr TextID And = newText("And");
inline constexpr TextID RelationUnknown = newText("RelationUnknown");
inline constexpr TextID NoDescription = newText("NoDescription");

} // namespace TextIDs
