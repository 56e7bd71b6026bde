// What the screens of play note in Global::openScreens, so that closing the settings can open them again.
#pragma once

#include "case/model/text_entity.h"
#include "core/current_play.h"

namespace RestoreMarkers {

// Only one of these is noted at a time, though the character panel and the journal lie over others.
enum Screen { NO_SCREEN, BRIEFING, CHARACTER_PANEL, JOURNAL, QUIZ, CONVERSATION };

inline void note(Screen screen) { Global::openScreens.currentShowingScreen = screen; }

// The note of a screen that has opened since stays.
inline void takeBack(Screen screen) {
    if (Global::openScreens.currentShowingScreen == screen) note(NO_SCREEN);
}

inline void forgetListAndWindow() {
    Global::openScreens.currentShownEntityScreen = TextEntity::NONE;
    Global::openScreens.currentShownEntityID = "0";
}

} // namespace RestoreMarkers
