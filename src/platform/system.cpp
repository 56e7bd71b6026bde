#include "platform/system.h"

#include "platform/object.h"
#include "platform/process.h"
#include "platform/thread.h"

#include <SDL.h>
#include <random>
#include <strings.h>

std::function<void(const std::string&)> System::addressListener;

namespace {

// Whether an address may be opened. A "mailto:" address may have no parameters, because they can name a file
// that the mail program would attach.
bool mayOpen(const Text& address) {
    auto beginsWith = [&](std::string_view start) {
        return strncasecmp(address.c_str(), start.data(), start.size()) == 0;
    };
    return beginsWith("http://") || beginsWith("https://") ||
           (beginsWith("mailto:") && address.str().find_first_of("?&%") == std::string::npos);
}

// Whether the program can use the system's clipboard. It can't if it draws into memory instead of a window.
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
    // Wait for the end of xdg-open, so that it doesn't stay as a zombie process. Do so on another thread,
    // because xdg-open may run as long as the browser.
    beginThread([browser = startProgram(words)] { awaitEnd(browser); }).detach();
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
