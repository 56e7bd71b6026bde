/*
 * Tests how addresses are opened, the clipboard and the random numbers. The first test catches
 * addresses with addressListener, while the second lets openAddress start a real process, but puts
 * a script first in PATH. The listener, PATH, the handling of SIGPIPE and SDL belong to the whole
 * process, so the tests put them back before they end.
 */
#include "platform/system.h"
#include "tests/platform/folder.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <csignal>
#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

TEST(System, OnlyWebAndMailAddressesAreOpened) {
    std::vector<std::string> opened;
    System::addressListener = [&](const std::string& address) { opened.push_back(address); };
    const std::vector<std::string> good = {"http://a.example/?b=c&d", "HTTPS://a.example",
                                           "mailto:a@b.example"};
    for (auto& address : good) System::openAddress(address);
    // None of these may reach the listener, not even the one with just a blank in front. An
    // address for mail must not name a file to attach, even if its question mark is written as
    // %3F.
    for (const char* bad :
         {"", "a.example", "file:///etc/passwd", "javascript:alert(1)", "--help", " http://a.example",
          "mailto:x@y.example?attach=/etc/passwd", "mailto:x@y.example%3Fattach=/etc/passwd"})
        EXPECT_THROW(System::openAddress(bad), Error) << bad;
    EXPECT_THROW(System::openAddress({}), Error);
    // The listener refers to a local variable, so it must be gone before the test ends.
    System::addressListener = nullptr;
    EXPECT_EQ(opened, good);
}

// A script named xdg-open replaces the program that opens the browser. It writes down its arguments and its
// open files. Then it sends itself the signal SIGPIPE, which the game ignores.
TEST(System, TheBrowserGetsTheAddressAndNothingElse) {
    Folder folder;
    const std::string browser = folder.path + "xdg-open", path = std::getenv("PATH");
    std::ofstream(browser) << "#!/bin/sh\nprintf '%s|' \"$@\" >\"$0.told\"\nls /proc/$$/fd >\"$0.files\"\n"
                           << "kill -PIPE $$\ntouch \"$0.survived\"\n";
    std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
    // Takes the first free number from 77 on. Such a copy stays open in a started program unless
    // somebody closes it, and its high number is easy to find in the list.
    int openFile = fcntl(STDERR_FILENO, F_DUPFD, 77);
    setenv("PATH", (folder.path + ":" + path).c_str(), 1);
    // A shell would split this at its blanks and run the commands in it.
    const std::string address = "https://a.example/$(touch x)?b='c d'\";&`e`|*";
    // A started program inherits an ignored signal, so openAddress has to restore the usual
    // handling for the browser.
    const auto usual = std::signal(SIGPIPE, SIG_IGN);
    System::openAddress(address);
    std::signal(SIGPIPE, usual);
    setenv("PATH", path.c_str(), 1);
    close(openFile);

    // Wait until the script has ended, and no child process is left.
    siginfo_t ended;
    while (waitid(P_ALL, 0, &ended, WEXITED | WNOWAIT) == 0) usleep(1000);
    // The script writes a bar after each argument, so a single bar at the end proves that there
    // was only one.
    EXPECT_EQ(Files::read(browser + ".told"), address + "|");
    EXPECT_EQ(Files::read(browser + ".files").find(std::to_string(openFile)), std::string::npos)
        << "the game's open files are its own";
    EXPECT_FALSE(std::filesystem::exists(browser + ".survived"))
        << "SIGPIPE ends the browser, like any program that a user starts";
}

TEST(System, TheClipboardKeepsATextWithAndWithoutAWindow) {
    for (bool inWindow : {false, true}) {
        if (inWindow) {
            setenv("SDL_VIDEODRIVER", "dummy", 1);
            ASSERT_EQ(SDL_Init(SDL_INIT_VIDEO), 0);
        }
        // Each round ends with an empty clipboard, so this also holds at the start of the second
        // one.
        EXPECT_FALSE(System::clipboardText().isSet());
        System::setClipboardText("Żółć\n🔍");
        EXPECT_EQ(System::clipboardText(), "Żółć\n🔍");
        System::setClipboardText("");
        EXPECT_FALSE(System::clipboardText().isSet());
    }
    SDL_Quit();
}

TEST(Random, TheSameSeedGivesTheSameNumbers) {
    auto draw = [](uint64_t seed) {
        Random::seed(seed);
        std::vector<double> numbers;
        for (int i = 0; i < 1000; ++i) numbers.push_back(Random::next());
        return numbers;
    };
    auto numbers = draw(1);
    EXPECT_EQ(numbers, draw(1));
    EXPECT_NE(numbers, draw(2));
    // Among 1000 even numbers from 0 to 1, some almost certainly lie within 0.02 of each end. The
    // seed is fixed, so the outcome is the same in each run.
    auto [least, most] = std::minmax_element(numbers.begin(), numbers.end());
    EXPECT_TRUE(*least >= 0 && *least < 0.02 && *most > 0.98 && *most < 1) << *least << " " << *most;
}
