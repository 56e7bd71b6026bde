// The start of the game: prepares the stage and begins to load the packaged files.
#pragma once

#include "core/lifetime.h"
#include "platform/stage.h"

class index {
public:
    // Sets up what all screens need: the shared values for the stage and the platform, and the reactions to a
    // new window size and to pasted text.
    static void prepare(const Ref<Stage>& stage, bool isMobile);
    static void start(const Ref<Stage>& stage, bool isMobile);
};

// Runs each time the hub has opened, which is the last screen of the game's start. Usually empty. Tests use
// this function to wait for the hub, and the setting "until-last-screen" uses it to end the program.
inline OfRun<std::function<void()>> onLastScreen;
// Runs when `Global::FatalServerErrorMessage` has reported an error. Usually empty. If the setting
// "until-last-screen" is on, the game sets this to a function that ends the program.
inline OfRun<std::function<void()>> onFatalError;
