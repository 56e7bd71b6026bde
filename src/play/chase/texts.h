// The words of the chases. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID LeaveThisPlaceThereBeNoChasesHere{32300, 372234};

} // namespace TextIDs
