// Loading is the first screen that the player sees. It shows the name of the game's maker, and a bar that
// grows while the files that come with the game are loaded.
#pragma once

#include "platform/display.h"

class Loading : public Display {
public:
    static constexpr int FRAME_QUORVANEGAMES = 1, FRAME_DELLBRINE = 2;
    static constexpr double MAXLOADINGBARWIDTH = 500;

    void build();

    int MaxFilesToLoad = 5, CurrentFilesLoaded = 0;

    // Replaces the name of the game, which `build` has drawn, with the name of the game's maker. InitLoading
    // calls this function before it shows the screen, so players never see the name of the game here.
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
