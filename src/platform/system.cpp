#include "platform/system.h"

#include "platform/object.h"

#include <SDL.h>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <random>
#include <spawn.h>
#include <strings.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

std::function<void(const std::string&)> System::addressListener;

namespace {

bool mayOpen(const Text& address) {
    for (std::string_view start : {"http://", "https://", "mailto:"})
        if (strncasecmp(address.c_str(), start.data(), start.size()) == 0) return true;
    return false;
}

// Starts a program that goes on when the game ends, and that gets nothing of the game's open files.
pid_t startProgram(const char* const* words) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_adddup2(&files, STDIN_FILENO, STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&files, STDIN_FILENO, STDERR_FILENO);
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawnattr_t manner;
    posix_spawnattr_init(&manner);
    posix_spawnattr_setflags(&manner, POSIX_SPAWN_SETSID);

    pid_t program = 0;
    int failure = posix_spawnp(&program, words[0], &files, &manner, const_cast<char**>(words), environ);
    posix_spawnattr_destroy(&manner);
    posix_spawn_file_actions_destroy(&files);
    if (failure) throw Error(std::string(words[0]) + " can't be started: " + std::strerror(failure) + ".");
    return program;
}

// None when the program draws into memory.
bool hasSystemClipboard() { return SDL_WasInit(SDL_INIT_VIDEO); }

Text ownClipboard;

std::mt19937_64& numbers() {
    static std::mt19937_64 numbers{std::random_device()()};
    return numbers;
}

} // namespace

void System::openAddress(const Text& address) {
    if (!mayOpen(address)) throw Error("Only web and mail addresses can be opened.");
    if (addressListener) return addressListener(address.str());
    const char* words[] = {"xdg-open", address.c_str(), nullptr};
    // It may run for as long as the browser does. Somebody has to wait for its end, or its remains stay.
    std::thread([program = startProgram(words)] {
        while (waitpid(program, nullptr, 0) < 0 && errno == EINTR) {
        }
    }).detach();
}

Text System::clipboardText() {
    if (!hasSystemClipboard()) return ownClipboard;
    if (!SDL_HasClipboardText()) return {};
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text.get();
}

void System::setClipboardText(const Text& text) {
    if (!hasSystemClipboard())
        ownClipboard = text.empty() ? Text() : text;
    else if (SDL_SetClipboardText(text.c_str()) != 0)
        throw Error(std::string("The clipboard takes no text: ") + SDL_GetError());
}

double Random::next() { return double(numbers()() >> 11) * 0x1p-53; }

void Random::seed(uint64_t seed) { numbers().seed(seed); }
