// The ids of the interface texts of the hub and of a story's page. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID ThankPurchase{26225, 300692};
inline constexpr TextID Logout{26245, 300712};
inline constexpr TextID Purchase{26288, 300755};
inline constexpr TextID TipAuthor{26588, 301084};
inline constexpr TextID ContinueGame{26589, 301085};
inline constexpr TextID PlayNotCreated{420301};
inline constexpr TextID AddToCart{420119};
inline constexpr TextID RemoveFromCart{420120};

// The game's version
inline constexpr TextID LastUpdated{26146, 300613};
inline constexpr TextID UpdateAvailable{673008};
inline constexpr TextID NewUpdate{673007};

// A story's page
inline constexpr TextID Authors{26292, 300759};
inline constexpr TextID PlayCase{26295, 300762};
inline constexpr TextID TermsOfPurchase{26296, 300763};
inline constexpr TextID ChooseYourSleuth{26297, 300764};
inline constexpr TextID Play{26302, 300769};
inline constexpr TextID NewGame{26305, 300772};
inline constexpr TextID DeleteSavedGame{26306, 300773};
inline constexpr TextID DeleteAllSavedGames{26307, 300774};
inline constexpr TextID UnknownAuthor{26308, 300775};
inline constexpr TextID OtherSavedGames{26309, 300776};
inline constexpr TextID DeleteAll{26312, 300779};

// Sharing a story, the list of stories, and the cart
inline constexpr TextID ShareThisStory{420002};
inline constexpr TextID LinkCopiedToClipboard{420003};
inline constexpr TextID StoryList{420004};
inline constexpr TextID ResultsFor{420005};
inline constexpr TextID Cart{420019};
inline constexpr TextID ClickToSeeDescription{420028};

// Saved plays, and the choice of a sleuth
inline constexpr TextID DateGameStarted{26330, 300797};
inline constexpr TextID DateLastPlayed{26331, 300798};
inline constexpr TextID NoSleuths{26332, 300799};
inline constexpr TextID PleaseCreateOne{26333, 300800};
inline constexpr TextID SureDeleteSavedGameQ{26334, 300801};
inline constexpr TextID SleuthName{26335, 300802};
inline constexpr TextID LastPlayed{26336, 300803};
inline constexpr TextID WishContinueGameD{26337, 300804};
inline constexpr TextID ResumeCase{26338, 300805};
inline constexpr TextID Party = newText("Party");

// The top of the hub, and the panels of the store
inline constexpr TextID YouAreLoggedInAs{32251, 372185};
inline constexpr TextID STORE{32252, 372186};
inline constexpr TextID LIBRARY{32253, 372187};
inline constexpr TextID PROFILE{32254, 372188};
inline constexpr TextID FRIENDS{32255, 372189};
inline constexpr TextID HelloGuest{32257, 372191};
inline constexpr TextID NewUser{32258, 372192};
inline constexpr TextID FeaturedStories{32260, 372194};
inline constexpr TextID SpotlightStory{32266, 372200};

// The library
inline constexpr TextID NotStarted{32295, 372229};
inline constexpr TextID InProgress{32296, 372230};
inline constexpr TextID Completed{32297, 372231};
inline constexpr TextID YouDontOwnAnyCases{26713, 301086};

inline constexpr TextID ShareOnFacebook{37008, 372271};
inline constexpr TextID ShareOnTwitter{37009, 372272};
inline constexpr TextID ShareOnPinterest{37010, 372273};

// More texts of a story's page. Their words are in assets/texts/, because the server doesn't have them.
inline constexpr TextID StoryDescription = newText("StoryDescription");
inline constexpr TextID RevisionNumber = newText("RevisionNumber");
inline constexpr TextID CopyLink = newText("CopyLink");
inline constexpr TextID MakeAParty = newText("MakeAParty");
inline constexpr TextID Recommendation = newText("Recommendation");

} // namespace TextIDs
