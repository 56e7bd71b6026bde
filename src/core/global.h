// Values that the whole game shares, such as the stage, the platform and the current user. The namespace
// Global continues in other headers: each layer (folder of src/) adds its own values, and a value that holds
// a record is next to the record's class. So a new value makes the compiler rebuild only a few files.
//
// Ids are texts, as the server sends them. "0" means none.
#pragma once

#include "core/lifetime.h"
#include "platform/stage.h"
#include "platform/timer.h"

namespace Global {

constexpr int PLATFORM_WEB = 0, PLATFORM_ANDROID = 1, PLATFORM_IPAD = 2, PLATFORM_FACEBOOK = 3,
              PLATFORM_WIN = 4, PLATFORM_MAC = 5, PLATFORM_STEAM_WIN = 6, PLATFORM_STEAM_MAC = 7;
inline OfRun<int> platformType = PLATFORM_ANDROID;

// The programs that the server knows, each with its number. This game is CLIENT_TALVENOR.
constexpr int CLIENT_LUMBROOK = 1, CLIENT_TALVENOR = 2, CLIENT_TALVENOR_WEB = 3, CLIENT_TARNWICK = 4;
constexpr int currentGameClient = CLIENT_TALVENOR;

// Ids of the age ratings that a story can have, and of the rating system in use.
constexpr auto RATING_CHILDREN = "36", RATING_KIDS = "37", RATING_TEEN = "38", RATING_MATURE = "39",
               RATING_ADULT = "40", RATING_NOT_RATED = "41";
inline OfRun<Text> currentRatingSystem = "7";

inline OfRun<Ref<Stage>> stage;
// Whether the game runs on a phone or tablet. Layouts, text fields and gestures are different there.
inline OfRun<bool> isMobile = false;
// Whether the game runs inside a page of Facebook.
inline OfRun<bool> isFacebookCanvas = false;
// The `sourceCaseID` of a story whose page the hub opens as soon as it is shown. Empty if there is none.
inline OfRun<Text> caseToLoad = "";

// The id and the access token of the current user, which every request sends. Before there is a user, they
// are "0" and empty.
inline OfSession<Text> currentUserID = "0";
inline OfSession<Text> currentAccessToken = "";
inline OfSession<Text> currentUserCartID = ""; // empty if the user has no open cart

// Ids of languages. `switchLanguageID` is the one that the player has chosen, and the texts are loaded in it.
// `currentLanguageID` never changes; most requests have to name it.
inline OfRun<Text> currentLanguageID = "1";
inline OfRun<Text> switchLanguageID = "1";

// Whether maps draw their neighbourhoods.
inline OfSession<bool> DisplayNeighbourhoods = true;

// Return the name, the extension and the path of a file that comes with the game. For "robotoSmall.xml" these
// are "robotoSmall", "xml" and "Assets/xml/robotoSmall.xml". The extension is everything after the first dot,
// in lower case.
Text getFileName(const Text& name);
Text getFileExtension(const Text& name);
Text getFileAssetPath(const Text& name);

void clearStage();

} // namespace Global
