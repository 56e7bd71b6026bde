// Tests the window, which turns the system's messages about keys and the pointer into events. These tests use
// SDL's dummy display, so nothing appears on the screen.
#include "platform/log.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "platform/window.h"
#include "tests/support/temporary_value.h"

#include <SDL2/SDL.h>
#include <cstring>
#include <dlfcn.h>
#include <gtest/gtest.h>
#define Display XDisplay // because X11 has types of these names too
#define Window XWindow
#include <SDL2/SDL_syswm.h>
#undef Display
#undef Window

namespace {

// What a simulated X11 desktop says about the scale, and whether its windows can show pictures.
const char* chosenDpi = nullptr;
std::string sharedSettings; // what the desktop's settings daemon tells all programs
bool canShowPictures = true;
SDL_Surface* shown = nullptr; // what the window shows

std::vector<std::string> heard;
void hearKey(KeyEvent& event) {
    heard.push_back(std::to_string(event.keyCode) + (event.control ? " Ctrl " : " ") +
                    std::to_string(unsigned(event.character)));
}
void hearPointer(PointerEvent& event) {
    heard.push_back(event.type + " " + std::to_string(int(event.stagePoint.x)));
}
void hearPinch(PinchEvent& event) {
    const char* phases[] = {"begin", "step", "end"};
    heard.push_back(phases[int(event.phase)] +
                    (" " + textOf(event.factor) + " at " + textOf(event.stagePoint.x)).str());
}

struct Window : testing::Test {
    Window() {
        Clock::stopForTests();
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        heard.clear();
        stage = openWindow("A test", {900, 500});
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    }
    ~Window() override {
        Loop::setHost({});
        SDL_Quit();
    }
    static void key(SDL_Keycode sym, int held = KMOD_NONE, SDL_Scancode place = SDL_SCANCODE_UNKNOWN) {
        SDL_Event event{
            .key = {.type = SDL_KEYDOWN, .keysym = {.scancode = place, .sym = sym, .mod = Uint16(held)}}};
        SDL_PushEvent(&event);
    }
    static void text(const char* typed) {
        SDL_Event event{.user = {.type = SDL_USEREVENT, .data1 = const_cast<char*>(typed)}};
        SDL_PushEvent(&event);
    }
    // Lets the program's loop handle everything that the test has sent.
    static void run() {
        Loop::deliver([] { Loop::quit(0); });
        Loop::run();
    }

    Ref<Stage> stage;
};

} // namespace

// Replaces SDL's function of the same name in the test program. `Window::text` sends typed text as a user
// event, and this function turns the event into typed text, because the SDL2 that is built on SDL3 crashes if
// a program itself sends an event of the type SDL_TEXTINPUT.
int SDL_PollEvent(SDL_Event* event) {
    const int isThere = SDL_WaitEventTimeout(event, 0);
    if (!isThere || event->type != SDL_USEREVENT || !event->user.data1) return isThere;
    const auto* typed = static_cast<const char*>(event->user.data1);
    *event = {.text = {.type = SDL_TEXTINPUT}};
    SDL_strlcpy(event->text.text, typed, sizeof event->text.text);
    return isThere;
}

// These functions replace those of SDL and X11 too, and simulate an X11 desktop.
SDL_bool SDL_GetWindowWMInfo(SDL_Window*, SDL_SysWMinfo* system) {
    system->subsystem = SDL_SYSWM_X11;
    return SDL_TRUE;
}
int SDL_GetDisplayDPI(int, float* dpi, float*, float*) {
    *dpi = 157; // a Full HD laptop
    return 0;
}
char* XGetDefault(XDisplay*, const char*, const char*) { return const_cast<char*>(chosenDpi); }
Atom XInternAtom(XDisplay*, const char*, int) { return 1; }
XWindow XGetSelectionOwner(XDisplay*, Atom) { return 1; }
int XGetWindowProperty(XDisplay*, XWindow, Atom, long, long, int, Atom, Atom*, int*, unsigned long* length,
                       unsigned long*, unsigned char** bytes) {
    if (sharedSettings.empty()) return BadWindow;
    *length = sharedSettings.size();
    *bytes = static_cast<unsigned char*>(std::malloc(*length));
    std::memcpy(*bytes, sharedSettings.data(), *length);
    return Success;
}
SDL_Surface* SDL_GetWindowSurface(SDL_Window* window) {
    static const auto original = decltype(&SDL_GetWindowSurface)(dlsym(RTLD_NEXT, "SDL_GetWindowSurface"));
    return canShowPictures ? shown = original(window) : nullptr;
}

TEST_F(Window, IsDrawnAsLargeAsOtherPrograms) {
    using namespace std::string_literals;
    // Settings as the desktops send them: type, length of the name, name, number of the last change, value.
    const std::string plain = "\0\0\x17\0Gdk/WindowScalingFactor\0\7\0\0\0\1\0\0\0"s,
                      twice = "\0\0\x17\0Gdk/WindowScalingFactor\0\7\0\0\0\2\0\0\0"s,
                      unscaled = "\0\0\x0F\0Gdk/UnscaledDPI\0\7\0\0\0\0\x7E\1\0"s;
    const std::tuple<const char*, const char*, std::string, double> cases[] = {
        {"nothing chosen", nullptr, "", 1},
        {"100 %", "96", "", 1},
        {"larger text", "120", "", 1.25},
        {"200 %", "192", "", 2},
        {"nonsense", "abc", "", 1},
        {"200 % in MATE", "191", twice + unscaled, 2},
        {"100 % in Xfce", nullptr, plain, 1},
        {"200 % in Xfce", nullptr, twice, 2},
        {"200 % and smaller text in Xfce", "72", twice, 1.5},
        {"settings that are cut off", nullptr, twice.substr(0, 30), 1},
    };
    for (const auto& [what, dpi, settings, factor] : cases) {
        chosenDpi = dpi;
        sharedSettings = settings;
        EXPECT_EQ(openWindow(what, {500, 300})->picture().width, 500 * factor) << what;
    }
}

TEST_F(Window, AMissingPictureEndsTheStartButNotAPlay) {
    TemporaryValue missing(canShowPictures, false);
    SDL_Event resized{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_SIZE_CHANGED}};
    SDL_PushEvent(&resized);
    stage->on("keyDown", {&hearKey});
    key(SDLK_a);
    run();
    EXPECT_EQ(heard, std::vector<std::string>{"65 0"}) << "the play goes on";

    EXPECT_THROW(openWindow("Another start", {900, 500}), Error);
    std::string message;
    TemporaryValue listener(errorListener, std::function([&](const std::string& line) { message = line; }));
    showInsteadOfStart("Dellbrine can't start", "No picture.");
    EXPECT_EQ(message, "Dellbrine can't start: No picture.");
}

TEST_F(Window, ShowsEverythingAfterItsPictureWasMissing) {
    stage->drawRect({0, 0, 900, 500}, {.fill = 0x123456});
    for (const bool canShow : {false, true}) {
        const TemporaryValue now(canShowPictures, canShow);
        Clock::moveTo(Clock::now() + 20); // the next frame is due after 17 milliseconds
        run();
    }
    EXPECT_EQ(*static_cast<uint32_t*>(shown->pixels) & 0xFFFFFF, 0x123456u);
}

TEST_F(Window, AMessageInsteadOfTheStartFillsTheWindow) {
    stage->resize(1800, 1000, 1);
    // Paint the black window that the player sees while the server starts.
    Clock::moveTo(Clock::now() + 20); // the next frame is due after 17 milliseconds
    run();
    Clock::moveTo(Clock::now() + 20);
    Loop::deliver([] { Loop::quit(0); });
    showInsteadOfStart("Dellbrine can't start", "The saved games are locked.");
    EXPECT_EQ(*static_cast<uint32_t*>(shown->pixels) & 0xFFFFFF, 0xFFFFFFu);
    stage->resize(900, 500, 1);
    EXPECT_LE(stage->children().at(0)->measuredInParent().right(), 900) << "the text fits a smaller window";
}

TEST_F(Window, AVeryLargeWindowLeavesSpaceForItsTitleBar) {
    openWindow("As large as it gets", {5000, 5000});
    SDL_Rect room, place;
    SDL_GetDisplayUsableBounds(0, &room);
    SDL_Event shown;
    ASSERT_EQ(SDL_PeepEvents(&shown, 1, SDL_GETEVENT, SDL_WINDOWEVENT, SDL_WINDOWEVENT), 1);
    SDL_Window* large = SDL_GetWindowFromID(shown.window.windowID);
    SDL_GetWindowPosition(large, &place.x, &place.y);
    SDL_GetWindowSize(large, &place.w, &place.h);
    EXPECT_EQ(place.w, room.w);
    EXPECT_GT(place.y, room.y + 25);
    EXPECT_EQ(place.y + place.h, room.y + room.h);
}

TEST_F(Window, AKeyEventHasTheKeyAndTheCharacterThatItTypes) {
    stage->on("keyDown", {&hearKey});
    key(SDLK_a);
    text("a");
    key(SDLK_a); // a key that is held down repeats
    text("a");
    key(SDLK_RETURN);
    key(SDLK_LEFT);
    key(SDLK_c, KMOD_LCTRL);
    key(SDLK_q, KMOD_RALT | KMOD_LCTRL); // some systems report AltGr like this
    text("@");
    key(SDLK_e); // typed after the key of an accent
    text("ê");
    text("日本"); // typed with an input method
    text("e\u0302\u00A0");
    run();
    EXPECT_EQ(heard, (std::vector<std::string>{"65 97", "65 97", "13 13", "37 0", "67 Ctrl 0", "81 64",
                                               "0 234", "0 26085", "0 26412", "0 234", "0 32"}))
        << "letters and blanks as every keyboard has them";
}

TEST_F(Window, CtrlWorksOnACyrillicKeyboard) {
    stage->on("keyDown", {&hearKey});
    for (int held : {KMOD_NONE, KMOD_LCTRL}) {
        key(U'с', held, SDL_SCANCODE_C);
        text("с"); // the system sends the letter even if Ctrl is held
    }
    run();
    EXPECT_EQ(heard, (std::vector<std::string>{"0 1089", "67 Ctrl 1089"}));
}

TEST_F(Window, MouseButtonsBecomePressReleaseAndRightPress) {
    for (const char* type : {"press", "release", "rightPress"}) stage->on(type, {&hearPointer});
    auto tell = [](SDL_Event event) { SDL_PushEvent(&event); };
    tell({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 90}});
    tell({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT, .x = 91}});
    tell({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_RIGHT, .x = 92}});
    tell({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_RIGHT, .x = 92}});
    tell({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_MIDDLE, .x = 93}});
    tell({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_MIDDLE, .x = 93}});
    run();
    EXPECT_EQ(heard, (std::vector<std::string>{"press 90", "release 91", "rightPress 92"}));
}

TEST_F(Window, TwoFingersPinchAndMakeNoClick) {
    stage->on("pinch", {&hearPinch});
    stage->on("click", {&hearPointer});
    auto tell = [](SDL_Event event) { SDL_PushEvent(&event); };
    auto finger = [&](Uint32 type, int id, float x) {
        tell({.tfinger = {.type = type, .fingerId = id, .x = x}});
    };
    auto button = [&](Uint32 type) { tell({.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = 225}}); };
    button(SDL_MOUSEBUTTONDOWN);
    finger(SDL_FINGERDOWN, 7, 0.25);
    finger(SDL_FINGERDOWN, 8, 0.5);
    finger(SDL_FINGERDOWN, 9, 1); // a third finger is ignored
    finger(SDL_FINGERMOTION, 8, 0.75);
    finger(SDL_FINGERUP, 9, 1);
    finger(SDL_FINGERUP, 8, 0.75);
    finger(SDL_FINGERMOTION, 7, 0.125);
    button(SDL_MOUSEBUTTONUP);
    finger(SDL_FINGERUP, 7, 0.125);
    button(SDL_MOUSEBUTTONDOWN);
    button(SDL_MOUSEBUTTONUP);
    run();
    EXPECT_EQ(heard,
              (std::vector<std::string>{"begin 1 at 337.5", "step 2 at 450", "end 1 at 450", "click 225"}));
}
