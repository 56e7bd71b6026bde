// The program's main function. It reads the settings, starts the story server, opens the window, and runs the
// game until the player ends it.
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

#include <csignal>
#include <cstring>
#include <malloc.h>

namespace {

using OpeningServer = std::future<std::unique_ptr<server::StoryServer>>;

// Starts the game's built-in story server. The server reads its stories on another thread while the window
// opens. Returns an invalid future if the settings name another server.
OpeningServer openServer() {
    if (!Settings::text("server").empty()) return {};
    std::string stories = Settings::text("stories").str();
    if (stories.empty()) stories = Files::programFolder() + "stories";
    const server::Options options{.dataFolder = Files::dataFolder() + "server",
                                  .storiesFolder = stories,
                                  .requestLog = Settings::text("requestLog").str(),
                                  .facebookAppID = Settings::text("facebookAppID").str(),
                                  .facebookGraph = Settings::text("facebookGraph").str()};
    return beginWork([options] { return std::make_unique<server::StoryServer>(options); });
}

// The exit code with which the main loop ends when the built-in server has started, or has failed to start.
constexpr int SERVER_IS_READY = -1;

void endLoopWhenReady(const OpeningServer* server) {
    if (server->wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        return Loop::quit(SERVER_IS_READY);
    after(5, {&endLoopWhenReady, server});
}

// The size of the window when the setting "phone" is on, unless the setting "size" names another. It is the
// size of a phone's screen, in the units in which screens are laid out.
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

// Ends the program after all pictures on the screen are loaded. First saves what the screen shows, if the
// setting "picture" names a file.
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
    if (opening.valid()) {
        // Run the loop while the server starts, so that the player can close the window. The start can take
        // long if another game on the same folder is busy.
        endLoopWhenReady(&opening);
        Loop::run();
        // End the game if the player has closed the window. Only the exit code tells this: `opening` can be
        // ready in that case too, if the server has started at the same moment.
        if (Loop::exitCode() != SERVER_IS_READY) {
            hideWindow();
            return 0;
        }
    }
    const auto server = opening.valid() ? opening.get() : nullptr;
    server ? connectTo(*server) : connectToNamedServer();
    if (Settings::isOn("until-last-screen")) endAtLastScreen(stage);
    index::start(stage, Settings::isOn("phone"));
    Loop::run();
    hideWindow();
    stage->send("programEnds"); // tells open screens to save their changes
    GoToNextChapter::finishInterrupted();
    Saves::finish(30'000);
    LocalPlayData::saveNow();
    return Loop::exitCode();
}

} // namespace

int main(int argumentCount, char** arguments) {
    // Let all threads share five memory areas. With more, the threads of the built-in server would need more
    // memory. With fewer, the four threads that read the stories would often wait for each other.
    mallopt(M_ARENA_MAX, 5);
    server::runIfHelper(argumentCount, arguments);
    // Go on playing when nobody reads the game's messages any more, as after `./play 2>&1 | head`. Otherwise
    // the system would end the game at its next message.
    std::signal(SIGPIPE, SIG_IGN);
    try {
        return play(argumentCount, arguments);
    } catch (const std::exception& error) {
        auto show = Settings::isOn("offscreen") ? showSystemMessage : showInsteadOfStart;
        show("Dellbrine can't start", error.what());
        return 1;
    }
}
