// Interface texts for the start of the game, errors, and the maintenance banner. text/text_ids.h explains how
// to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID NothingIsSaved = newText("NothingIsSaved");
// Global::logoutUser() shows this when the local storage can't be cleared, and then ends neither
// the play nor the session.
inline constexpr TextID StillLoggedIn = newText("StillLoggedIn");
inline constexpr TextID NotSavedYet = newText("NotSavedYet");
inline constexpr TextID KeepGameOpen = newText("KeepGameOpen");
inline constexpr TextID KeepTrying = newText("KeepTrying");

inline constexpr TextID LoginTextsLoading = newText("LoginTextsLoading");
inline constexpr TextID LanguagesLoading = newText("LanguagesLoading");
inline constexpr TextID StartLoading = newText("StartLoading");
inline constexpr TextID ConnectingToStore = newText("ConnectingToStore");
inline constexpr TextID CloseErrors = newText("CloseErrors");
inline constexpr TextID ClearErrors = newText("ClearErrors");
inline constexpr TextID StartAgain = newText("StartAgain");

inline constexpr TextID Bugs{26221, 300688};
// The headline of the maintenance banner when the announcement has no header. The banner adds an
// exclamation mark, so the text itself should have none.
inline constexpr TextID ServerMessage{36975, 372005};
// Takes the place of the line with the time when the announcement names no time left.
inline constexpr TextID ServerIsDown{36976, 372006};
// The banner appends a colon, a space and the time left, so the text has to make sense in front of
// them.
inline constexpr TextID Serverofflinein{36978, 372007};
inline constexpr TextID StoreTranslatedTextsLoading{36992, 372021};
inline constexpr TextID UserFriendsLoading{30032, 372045};
inline constexpr TextID UserInvitationsLoading{30033, 372046};
inline constexpr TextID PermissionLoading{30034, 372047};
inline constexpr TextID MarketPlaceLoading{30035, 372048};

} // namespace TextIDs
