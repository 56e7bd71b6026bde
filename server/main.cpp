// The story server as a program of its own. To play with this server, start the game with the settings
// `server`, `cipherKey` and `shiftTable` (src/core/settings.cpp).
//
// With --check=FOLDER, the program only checks stories for their authors.
#include "platform/log.h"
#include "server/stories/painters.h"
#include "server/stories/stories.h"
#include "server/story_server.h"

#include <csignal>
#include <cstdlib>
#include <iostream>
#include <malloc.h>

namespace {

server::Options readArguments(int count, char** arguments) {
    const char* home = std::getenv("HOME");
    server::Options options{.dataFolder = std::string(home ? home : ".") + "/.local/share/dellbrine-server",
                            .storiesFolder = "stories"};
    for (int i = 1; i < count; ++i) {
        std::string argument = arguments[i];
        std::string name = argument.substr(0, argument.find('=') + 1), value = argument.substr(name.size());
        if (name == "--port=" && value.find_first_not_of("0123456789") == value.npos)
            options.port = std::atoi(value.c_str());
        else if (name == "--data=")
            options.dataFolder = value;
        else if (name == "--stories=")
            options.storiesFolder = value;
        else if (name == "--requestLog=")
            options.requestLog = value;
        else if (name == "--facebookAppID=")
            options.facebookAppID = value;
        else
            throw std::invalid_argument(argument +
                                        " isn't a setting. You can use: --port=NUMBER --data=FOLDER "
                                        "--stories=FOLDER --requestLog=FILE --facebookAppID=ID, or "
                                        "--check=FOLDER on its own");
    }
    return options;
}

// Checks a story, or all stories of a folder, and returns the program's exit code. `checkStories` prints the
// mistakes, so this function only prints which stories have none.
int check(const std::string& folder) {
    const server::Stories checked = server::checkStories(folder);
    for (const server::Story& story : checked.stories)
        if (!story.isBroken) std::cout << printable(story.folder) << ": no mistakes" << std::endl;
    return checked.mistakes.empty() ? 0 : 1;
}

} // namespace

int main(int count, char** arguments) try {
    // Let all threads share five memory areas. With more, they would need more memory. With fewer, the four
    // threads that read the stories would often wait for each other.
    mallopt(M_ARENA_MAX, 5);
    server::runIfHelper(count, arguments);
    if (count == 2 && std::string_view(arguments[1]).starts_with("--check=")) return check(arguments[1] + 8);

    // Before any other thread starts, block the signals that end the program. Otherwise another thread could
    // get them, and `sigwait` below would miss them.
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);
    // Go on serving when nobody reads the server's messages any more.
    std::signal(SIGPIPE, SIG_IGN);

    server::StoryServer server(readArguments(count, arguments));
    std::cout << "The story server listens at " << server.address() << std::endl;
    int signal;
    sigwait(&endings, &signal);
} catch (const std::exception& failure) {
    logLine(failure.what());
    return 1;
}
