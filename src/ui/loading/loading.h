// Loading is the first screen that the player sees: a name, and a bar that grows while the packaged files are
// loaded.
#pragma once

#include "platform/display.h"

class Loading : public Display {
public:
    static constexpr int FRAME_QUORVANEGAMES = 1, FRAME_DELLBRINE = 2;
    static constexpr double MAXLOADINGBARWIDTH = 500;

    void build();

    int MaxFilesToLoad = 5, CurrentFilesLoaded = 0;

    // Shows the maker's name in place of the game's, and updates the bar.
    void Previous();
    void InitScreen();
    void IncrementFilesLoaded();

private:
    void showFrame(int newFrame);
    void setBar();

    int frame = FRAME_DELLBRINE;
    Ref<Display> picture;
    Ref<Display> loadingBarMask; // as wide as the visible part of the bar
};
