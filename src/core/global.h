// Values that the whole game shares, such as the stage, the platform and the current user.
//
// Put a new value into another header if you can, because each change of this header makes the compiler
// rebuild a large part of the game. Choose a header in the layer that uses the value. Other headers add
// values to the namespace Global too.
//
// Ids are texts, as the server sends them. Most ids are "0" if there is none.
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
// Whether the game looks and works as on a phone or tablet, with other layouts, text fields and gestures. The
// setting "phone" decides this (see core/settings.h).
inline OfRun<bool> isMobile = false;
// Whether the game runs inside a page of Facebook.
inline OfRun<bool> isFacebookCanvas = false;
// The `sourceCaseID` of the story whose page opens together with the hub. Empty if the hub opens without a
// story page.
inline OfRun<Text> caseToLoad = "";

// The id and the access token of the current user, which every request sends. Before there is a user, they
// are "0" and empty.
inline OfSession<Text> currentUserID = "0";
inline OfSession<Text> currentAccessToken = "";
inline OfSession<Text> currentUserCartID = ""; // empty if the user has no open cart

// Ids of languages. `switchLanguageID` is the language that the player has chosen. `currentLanguageID` never
// changes: many requests must have it, but it has no other use.
inline OfRun<Text> currentLanguageID = "1";
inline OfRun<Text> switchLanguageID = "1";

// Whether maps draw their neighbourhoods. The player chooses this on the settings screen. The value doesn't
// change at that moment, but only when the server answers with the saved settings.
inline OfSession<bool> DisplayNeighbourhoods = true;

// Return the name, the extension and the path of a file that comes with the game. For "robotoSmall.xml" these
// are "robotoSmall", "xml" and "Assets/xml/robotoSmall.xml". The extension is everything after the first dot,
// in lower case.
Text getFileName(const Text& name);
Text getFileExtension(const Text& name);
Text getFileAssetPath(const Text& name);

void clearStage();

} // namespace Global
