// The way from a chosen play to the case screen, behind the loading screen: the story's download, the first
// script states of a play that has not started yet, the sleuth's portrait, the theme and the maps' pictures.
// Where the way breaks off, the player can try again or go back to the store.
#pragma once

#include "case/model/current_case.h"
#include "core/lifetime.h"
#include "platform/callback.h"

class LoadedPicture;

class MainGameData {
public:
    // The story that is being loaded or played.
    static inline OfPlay<Ref<CurrentCase>> theCurrentCaseData;
    // Whether the start of a new play runs the story's intro hook. A start that broke off may have done so.
    static inline OfPlay<bool> isIntroDue = true;

    static void loadCase(const Ref<CurrentCase>& story);
    // The same story again, as after a change of language: then on a cleared stage with a new loading screen.
    static void LoadAllCaseData(bool freshDisplay = false);
    // The box for a way that has broken off: its step once more, or back to the store.
    static void offerRetry(const Callback& again);

private:
    static void setInitialInstanceScript();
    static void loadUpSleuthProfileImage();
    static void storeSleuthImage(LoadedPicture& portrait);
    static void loadMainGameGraphics();
};
