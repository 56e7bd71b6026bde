// What is said of a detective whose records are missing. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID MissingGender = newText("MissingGender");
inline constexpr TextID MissingTimePeriod = newText("MissingTimePeriod");
inline constexpr TextID MissingProfession = newText("MissingProfession");

} // namespace TextIDs
