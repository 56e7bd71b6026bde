// The words of the pop-ups. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID ChooseParty = newText("ChooseParty");

} // namespace TextIDs
