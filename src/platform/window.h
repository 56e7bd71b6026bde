// A stage in a window, or in memory only. Either way the loop takes input, paints at most 60 times a second
// and sleeps while nothing happens.
#pragma once

#include "platform/stage.h"

struct WindowSize {
    int width = 1280, height = 800;
};

// Raises an Error when there is no display to show a window on.
Ref<Stage> openWindow(const Text& title, WindowSize size);
// The same program without a display: the stage is painted into memory.
Ref<Stage> openInMemory(WindowSize size);
// At the end of the program, which may still have something to finish: the player sees and hears no more of
// it.
void hideWindow();

// A message of the system's own, for when the game can't show one. Without a window it goes to the log.
void showSystemMessage(const Text& title, const Text& message);
// For a start that comes to nothing, before the loop runs: the message fills the window, which is opened if
// there is none, until the user closes it. Not every system has a message box.
void showInsteadOfStart(const Text& title, const Text& message);

void showSystemPointer(bool shown);
