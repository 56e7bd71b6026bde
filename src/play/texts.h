// The interface texts of a play's start and of the bar at the top of the case screen. text/text_ids.h
// explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID NewGameInstanceLoading{32248, 372182};
inline constexpr TextID StoryNotLoaded{420300};
inline constexpr TextID ConnectingToServer{37002, 372265};
inline constexpr TextID Retry{420113};
inline constexpr TextID Notifications{26760, 301133};
inline constexpr TextID Settings{26761, 301134};
inline constexpr TextID Score{420082};
inline constexpr TextID NoIntroductions{30067, 372081};
inline constexpr TextID NoIntroductionsForYourCase{30068, 372082};
inline constexpr TextID AddIntroductionInEditor{30069, 372083};
inline constexpr TextID LoadingStartingData{30070, 372084};
inline constexpr TextID QVRNWebsite{420088};
inline constexpr TextID MissingMap = newText("MissingMap");
inline constexpr TextID MissingMapReason = newText("MissingMapReason");

} // namespace TextIDs
