// Where the client starts: it sets up the stage and hands over to the loading of the packaged files.
#pragma once

#include "core/lifetime.h"
#include "platform/stage.h"

class index {
public:
    // What screens expect of the stage.
    static void prepare(const Ref<Stage>& stage, bool isMobile);
    static void start(const Ref<Stage>& stage, bool isMobile);
};

// Comes when the start has reached the last screen that there is. Whoever waits for it, a test or the setting
// "until-last-screen", is told then.
inline OfRun<std::function<void()>> onLastScreen;
// The same for a start that ends at the fatal window.
inline OfRun<std::function<void()>> onFatalError;
