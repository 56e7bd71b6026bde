// The shared state of the client. Each layer adds its fields in a header of its own, so that a new one
// rebuilds little; a field that holds a record stands beside that record's class. Ids are texts as the server
// sends them, "0" for none.
#pragma once

#include "core/lifetime.h"
#include "platform/stage.h"
#include "platform/timer.h"

namespace Global {

constexpr int PLATFORM_WEB = 0, PLATFORM_ANDROID = 1, PLATFORM_IPAD = 2, PLATFORM_FACEBOOK = 3,
              PLATFORM_WIN = 4, PLATFORM_MAC = 5, PLATFORM_STEAM_WIN = 6, PLATFORM_STEAM_MAC = 7;
inline OfRun<int> platformType = PLATFORM_ANDROID;

// The clients that the server knows.
constexpr int CLIENT_LUMBROOK = 1, CLIENT_TALVENOR = 2, CLIENT_TALVENOR_WEB = 3, CLIENT_TARNWICK = 4;
constexpr int currentGameClient = CLIENT_TALVENOR;

// Ids of the age ratings of stories, and of the rating system in use.
constexpr auto RATING_CHILDREN = "36", RATING_KIDS = "37", RATING_TEEN = "38", RATING_MATURE = "39",
               RATING_ADULT = "40", RATING_NOT_RATED = "41";
inline OfRun<Text> currentRatingSystem = "7";

inline OfRun<Ref<Stage>> stage;
// Selects the mobile layouts, the platform's text field and gestures everywhere.
inline OfRun<bool> isMobile = false;
// Runs inside a page of the social network.
inline OfRun<bool> isFacebookCanvas = false;
// The `sourceCaseID` of a story that the hub opens as soon as it is shown.
inline OfRun<Text> caseToLoad = "";

// The session: "0" and an empty token before there is one. Both go with every request.
inline OfSession<Text> currentUserID = "0";
inline OfSession<Text> currentAccessToken = "";
inline OfSession<Text> currentUserCartID = ""; // empty without a cart

// What play-related requests send. It never changes; the player's choice is `switchLanguageID`.
inline OfRun<Text> currentLanguageID = "1";
inline OfRun<Text> switchLanguageID = "1";

// Whether maps draw their neighbourhoods.
inline OfSession<bool> DisplayNeighbourhoods = true;

// Packaged files: "robotoSmall.xml" has the extension "xml" and lies at "Assets/xml/robotoSmall.xml". The
// extension is all behind the first dot, in lower case.
Text getFileName(const Text& name);
Text getFileExtension(const Text& name);
Text getFileAssetPath(const Text& name);

// Takes everything off the stage.
void clearStage();

} // namespace Global
