// Texts for detectives whose gender, time period or profession is missing. text/text_ids.h explains how to
// add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID MissingGender = newText("MissingGender");
inline constexpr TextID MissingTimePeriod = newText("MissingTimePeriod");
inline constexpr TextID MissingProfession = newText("MissingProfession");

} // namespace TextIDs
