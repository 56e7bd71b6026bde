// Loads everything that a play needs before its case screen can open: the story, the sleuth's portrait, the
// theme and the pictures of the maps.
//
//     MainGameData::loadCase(story);
//
// A loading screen is shown meanwhile. If the story can't be loaded, the player can try again or go back to
// the store. In a play that hasn't started yet, this also stores which script each of the story's hooks runs
// first.
#pragma once

#include "case/model/current_case.h"
#include "core/lifetime.h"
#include "platform/callback.h"

class LoadedPicture;

class MainGameData {
public:
    // The story that is being loaded or played.
    static inline OfPlay<Ref<CurrentCase>> theCurrentCaseData;
    // Whether the story's intro script runs when a new play starts:
    // - In a story without chapters, usually true. False if an earlier start of the same play was
    //   interrupted, and may have run the script already.
    // - In a story with chapters, always true. The script can choose the first chapter, and an interrupted
    //   start loses this choice, so the script must run again.
    static inline OfPlay<bool> isIntroDue = true;

    static void loadCase(const Ref<CurrentCase>& story);
    // Loads the current story: when the play starts, when the player tries again after a failure, and after a
    // change of language. `freshDisplay` clears the stage and shows a new loading screen.
    static void LoadAllCaseData(bool freshDisplay = false);
    // Tells the player that a step has failed. One button of the box calls `again`, the other leads back to
    // the store.
    static void offerRetry(const Callback& again);

private:
    static void setInitialInstanceScript();
    static void loadUpSleuthProfileImage();
    static void storeSleuthImage(LoadedPicture& portrait);
    static void loadMainGameGraphics();
};
