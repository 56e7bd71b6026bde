// The interface texts of the chases. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID LeaveThisPlaceThereBeNoChasesHere{32300, 372234};

} // namespace TextIDs
