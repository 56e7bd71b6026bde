// The interface texts for friends and profiles. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID UserSearchColon{37003, 372266};
inline constexpr TextID Receipts{420095};

// Friends and requests
inline constexpr TextID Friends{26339, 300806};
inline constexpr TextID Block{26342, 300809};
inline constexpr TextID PermissionRequest{26353, 300820};
inline constexpr TextID Requests{26354, 300821};
inline constexpr TextID Pending{26361, 300828};
inline constexpr TextID Blocked{26364, 300831};
inline constexpr TextID Unblock{26365, 300832};

// Profiles
inline constexpr TextID EditProfile{32279, 372213};
inline constexpr TextID AccountSettings{32280, 372214};
inline constexpr TextID ShowAgeOnProfile{32282, 372216};
inline constexpr TextID Bio{32283, 372217};
inline constexpr TextID Apply{32290, 372224};
inline constexpr TextID WrittenStories{32292, 372226};
inline constexpr TextID Characters{32293, 372227};

// Texts that this game adds to those of the server, mostly for the search for users
inline constexpr TextID NothingToDisplay = newText("NothingToDisplay");
inline constexpr TextID GoBack = newText("GoBack");
inline constexpr TextID NobodyFound = newText("NobodyFound");
inline constexpr TextID PageOfPlayers = newText("PageOfPlayers");
inline constexpr TextID ThisIsYou = newText("ThisIsYou");
inline constexpr TextID AlreadyFriends = newText("AlreadyFriends");
inline constexpr TextID AskedToBeFriends = newText("AskedToBeFriends");
inline constexpr TextID AskToBeFriends = newText("AskToBeFriends");
inline constexpr TextID Decline = newText("Decline");
inline constexpr TextID WithdrawRequest = newText("WithdrawRequest");
inline constexpr TextID NotGiven = newText("NotGiven");

} // namespace TextIDs
