// The words of what reaches into every room.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID NothingIsSaved = newText("NothingIsSaved");

inline constexpr TextID LoginTextsLoading = newText("LoginTextsLoading");
inline constexpr TextID LanguagesLoading = newText("LanguagesLoading");
inline constexpr TextID StartLoading = newText("StartLoading");
inline constexpr TextID ConnectingToStore = newText("ConnectingToStore");
inline constexpr TextID CloseErrors = newText("CloseErrors");
inline constexpr TextID ClearErrors = newText("ClearErrors");
inline constexpr TextID StartAgain = newText("StartAgain");

} // namespace TextIDs
