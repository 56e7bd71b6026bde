// The program: its settings, its window and its story server, and the loop until the player ends it.
#include "app/connect.h"
#include "app/index.h"
#include "case/state/saved_locally.h"
#include "core/saves.h"
#include "core/settings.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/thread.h"
#include "platform/timer.h"
#include "platform/window.h"
#include "play/chapters/go_to_next_chapter.h"
#include "server/stories/painters.h"
#include "server/story_server.h"

#include <cstring>
#include <malloc.h>

namespace {

// The project's own server runs inside the game, unless the settings name another. It reads its stories while
// the window opens.
std::future<std::unique_ptr<server::StoryServer>> openServer() {
    if (!Settings::text("server").empty()) return {};
    std::string stories = Settings::text("stories").str();
    if (stories.empty()) stories = Files::programFolder() + "stories";
    const server::Options options{.dataFolder = Files::dataFolder() + "server",
                                  .storiesFolder = stories,
                                  .requestLog = Settings::text("requestLog").str()};
    return beginWork([options] { return std::make_unique<server::StoryServer>(options); });
}

// What a phone's screen holds.
constexpr WindowSize PHONE{1110, 500};

WindowSize windowSize() {
    WindowSize size = Settings::isOn("phone") ? PHONE : WindowSize();
    const Text wanted = Settings::text("size");
    if (!wanted.empty() && std::sscanf(wanted.c_str(), "%dx%d", &size.width, &size.height) != 2)
        throw Error("The setting \"size\" should look like this: 1280x800.");
    return size;
}

void startTookTooLong() {
    logError("The last screen of the start was not reached within a minute.");
    Loop::quit(1);
}

// Waits for the pictures that the screen still loads.
void endWhenComplete(const Ref<Stage>& stage) {
    if (Loop::isWorkAwaited()) {
        after(20, {&endWhenComplete, stage});
        return;
    }
    stage->paintFrame();
    if (Text file = Settings::text("picture"); !file.empty()) Files::write(file, stage->picture().toPng());
    logLine("The last screen of the start is reached.");
    Loop::quit(0);
}

void endAtLastScreen(const Ref<Stage>& stage) {
    after(60'000, {&startTookTooLong});
    onLastScreen = [stage] { endWhenComplete(stage); };
    onFatalError = [] {
        logError("The start has ended at the fatal window.");
        Loop::quit(1);
    };
}

int play(int argumentCount, char** arguments) {
    if (argumentCount > 1 && std::strcmp(arguments[1], "--help") == 0) {
        std::fputs(Settings::help().c_str(), stdout);
        return 0;
    }
    Settings::load(argumentCount, arguments);
    auto opening = openServer();
    Ref<Stage> stage =
        Settings::isOn("offscreen") ? openInMemory(windowSize()) : openWindow("Dellbrine", windowSize());
    const auto server = opening.valid() ? opening.get() : nullptr;
    server ? connectTo(*server) : connectToNamedServer();
    if (Settings::isOn("until-last-screen")) endAtLastScreen(stage);
    index::start(stage, Settings::isOn("phone"));
    Loop::run();
    hideWindow();
    stage->send("programEnds"); // what saves when it is closed does so now
    GoToNextChapter::finishInterrupted();
    Saves::finish(30'000);
    LocalPlayData::keep();
    return Loop::exitCode();
}

} // namespace

int main(int argumentCount, char** arguments) {
    // Each of the server's threads would take memory of its own, and keep there what it has freed.
    mallopt(M_ARENA_MAX, 2);
    server::runIfHelper(argumentCount, arguments);
    try {
        return play(argumentCount, arguments);
    } catch (const std::exception& error) {
        auto show = Settings::isOn("offscreen") ? showSystemMessage : showInsteadOfStart;
        show("Dellbrine can't start", error.what());
        return 1;
    }
}
