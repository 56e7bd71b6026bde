// Opens the stage, in a window or only in memory. The main loop (platform/loop.h) then takes the player's
// input, paints at most 60 times a second, and sleeps while nothing happens.
#pragma once

#include "platform/stage.h"

struct WindowSize {
    int width = 1280, height = 800;
};

// Opens a window with a stage that fills it. Raises an Error if there is no display.
Ref<Stage> openWindow(const Text& title, WindowSize size);
// Opens a stage that is painted into memory, for running the game without a display.
Ref<Stage> openInMemory(WindowSize size);
// Hides the window and silences all sounds. This is for the end of the program, when something may still have
// to be saved.
void hideWindow();

// Shows a message box of the system, for when the game can't show one of its own. Also writes the message to
// the log. Without a window, there is only the message in the log.
void showSystemMessage(const Text& title, const Text& message);
// Fills the window with a message until the user closes it. Opens a window if there is none. If the start
// fails before the main loop runs, this is usually better than `showSystemMessage`, because some systems have
// no message boxes.
void showInsteadOfStart(const Text& title, const Text& message);

void showSystemPointer(bool shown);
