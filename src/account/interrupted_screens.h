// The screens of a play that the settings take the place of. Each has noted itself in Global::openScreens,
// and is opened again from there.
#pragma once

class MainScreenDynamic;

// Before the settings open: takes away what lies over the map. The notes then tell just what that was.
void interruptScreens(MainScreenDynamic& caseScreen);
// After their close.
void handleReshowingAnyPreviousScreens(MainScreenDynamic& caseScreen);
