// The interface texts of the pop-ups. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID ChooseParty = newText("ChooseParty");

} // namespace TextIDs
