// Interface texts of the layer text/: how dates and times are written, and what the game says when it has no
// connection to its server. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID ClockTime = newText("ClockTime");
inline constexpr TextID DateInFigures = newText("DateInFigures");
inline constexpr TextID DateAndTimeInFigures = newText("DateAndTimeInFigures");
inline constexpr TextID FullDate = newText("FullDate");
inline constexpr TextID DateInWords = newText("DateInWords");
inline constexpr TextID DayAndMonth = newText("DayAndMonth");
inline constexpr TextID EventDay = newText("EventDay");
inline constexpr TextID JournalTime = newText("JournalTime");
inline constexpr TextID JournalTimeInFigures = newText("JournalTimeInFigures");
inline constexpr TextID JournalDay = newText("JournalDay");
inline constexpr TextID SmallAM = newText("SmallAM");
inline constexpr TextID SmallPM = newText("SmallPM");
inline constexpr TextID InvalidDate = newText("InvalidDate");

inline constexpr TextID NotConnectedPhone = newText("NotConnectedPhone");
inline constexpr TextID NotConnectedDesktop = newText("NotConnectedDesktop");
inline constexpr TextID NotConnectedElsewhere = newText("NotConnectedElsewhere");

inline constexpr TextID AM{420090};
inline constexpr TextID PM{420091};

} // namespace TextIDs
