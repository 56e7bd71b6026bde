#include "platform/window.h"

#include "platform/files.h"
#include "platform/fingertip.h"
#include "platform/keys.h"
#include "platform/loop.h"
#include "platform/sound.h"
#include "platform/text_field.h"
#include "platform/timer.h"

#include <SDL.h>
#define Display XDisplay // because X11 and the game both have a type `Display`
#include <SDL_syswm.h>
#undef Display

namespace {

constexpr double FRAME = 1000.0 / 60;

SDL_Window* window = nullptr;
Ref<Stage> currentStage;
double lastFrame = -FRAME;

// Returns the size of the picture that the window shows. Asks the window's surface for its size, because on
// Wayland, SDL 2.26 enlarges a surface that has fewer pixels than the window.
Point pixelSize() {
    if (const SDL_Surface* screen = SDL_GetWindowSurface(window))
        return {double(screen->w), double(screen->h)};
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    return {double(width), double(height)};
}

double pixelsPerPoint() {
    int width = 1;
    SDL_GetWindowSize(window, &width, nullptr);
    return pixelSize().x / std::max(width, 1);
}

#ifndef __ANDROID__
// Returns the factor by which the desktop enlarges all windows in addition to `Xft.dpi`, such as 2 for Xfce's
// "Window Scaling: 2x". Returns 1 if there is no such factor.
int windowScaling(XDisplay* x) {
    Atom type = 0;
    int format = 0;
    unsigned long length = 0, rest = 0;
    unsigned char* bytes = nullptr;
    // Ignore the error if no program provides settings, or if that program ends just now. By default, Xlib
    // would end the game.
    const auto handler = XSetErrorHandler([](XDisplay*, XErrorEvent*) { return 0; });
    // Read the settings of X11's screen 0, because SDL opens the window there.
    XGetWindowProperty(x, XGetSelectionOwner(x, XInternAtom(x, "_XSETTINGS_S0", False)),
                       XInternAtom(x, "_XSETTINGS_SETTINGS", False), 0, 1 << 20, False, AnyPropertyType,
                       &type, &format, &length, &rest, &bytes);
    XSetErrorHandler(handler);
    if (!bytes) return 1;
    const std::string settings(reinterpret_cast<char*>(bytes), length);
    XFree(bytes);
    // Ignore the factor on other desktops, because their `Xft.dpi` already includes it. Unlike Xfce, they
    // also tell the dpi without the factor.
    if (settings.find("Gdk/UnscaledDPI") != std::string::npos) return 1;
    // The name's length comes before the name, in two bytes. After this name come five other bytes, and then
    // the factor, whose lowest byte is enough.
    constexpr std::string_view NAME("\x17\0Gdk/WindowScalingFactor", 25);
    const size_t name = settings.find(NAME), factor = name + NAME.size() + 5;
    return name != std::string::npos && factor < length ? std::max<int>(settings[factor], 1) : 1;
}
#endif

// Returns the scale at which other programs draw, such as 2 for 200 %. A desktop's settings say how large
// that is. The screen's real density says something else: on most laptops, it would make everything too
// large.
double density() {
    constexpr double PLAIN_DPI = 96, LARGEST = 8; // PLAIN_DPI stands for 100 %
    float dpi = PLAIN_DPI;
#ifdef __ANDROID__
    SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr);
#else
    SDL_SysWMinfo system;
    SDL_VERSION(&system.version);
    if (SDL_GetWindowWMInfo(window, &system) && system.subsystem == SDL_SYSWM_X11) {
        if (const char* chosen = XGetDefault(system.info.x11.display, "Xft", "dpi"))
            dpi = std::strtof(chosen, nullptr);
        dpi *= float(windowScaling(system.info.x11.display));
    }
#endif
    // Round the factor to a quarter, because MATE's 200 % can be 191 dpi, which would blur all pictures a
    // little.
    const double factor = std::round(dpi / PLAIN_DPI * 4) / 4;
    return std::max(pixelsPerPoint(), std::min(factor, LARGEST));
}

Point inUnits(int x, int y) {
    double unitsPerPoint = pixelsPerPoint() / currentStage->factor();
    return {x * unitsPerPoint, y * unitsPerPoint};
}

void fitStage() {
    Point size = pixelSize();
    currentStage->resize(int(size.x), int(size.y), density());
}

// --- showing the picture ---

void show(const std::vector<PixelRect>& regions) {
    SDL_Surface* screen = SDL_GetWindowSurface(window);
    if (!screen || regions.empty()) return;
    const Bitmap& picture = currentStage->picture();
    SDL_Surface* painted = picture.asSurface();
    std::vector<SDL_Rect> changed;
    for (const auto& region : regions) {
        SDL_Rect from{region.x, region.y, region.width, region.height}, to = from;
        SDL_BlitSurface(painted, &from, screen, &to);
        if (to.w > 0 && to.h > 0) changed.push_back(to);
    }
    SDL_FreeSurface(painted);
    SDL_UpdateWindowSurfaceRects(window, changed.data(), int(changed.size()));
}

// Whether something has to be painted. Never true for a minimised window, because nobody sees it.
bool needsFrame() {
    return currentStage->needsFrame() && !(window && SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED);
}

void paintWhenDue() {
    if (!needsFrame() || Clock::now() < lastFrame + FRAME) return;
    lastFrame = Clock::now();
    // Paint nothing while the window has no surface. Otherwise, the player would never see what has changed
    // in the meantime.
    if (window && !SDL_GetWindowSurface(window)) return;
    auto regions = currentStage->paintFrame();
    if (window) show(regions);
}

double nextFrameIn() { return needsFrame() ? lastFrame + FRAME - Clock::now() : INFINITY; }

// --- input ---

// Returns the code of a key. The letters of a Cyrillic keyboard, for example, have no codes of their own.
// They get the codes of the Latin letters in the same places, so that Ctrl+C also copies on such a keyboard.
int codeOf(const SDL_Keysym& key) {
    if (const int code = keyCodeOf(key.sym)) return code;
    // Leave out letters such as "é": a keyboard that has them also has the Latin letters, in other places.
    // Also leave out keys that type nothing, such as a letter's key that was turned into a volume key.
    constexpr SDL_Keycode FIRST_GREEK = 0x370;
    const bool typesForeignLetter = key.sym >= FIRST_GREEK && !(key.sym & SDLK_SCANCODE_MASK);
    const bool isLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    return typesForeignLetter && isLetter ? key.scancode - SDL_SCANCODE_A + 'A' : 0;
}

// The key that was pressed last, until it is sent to the stage. The key waits here for the character that it
// types, if any: the system sends the character right after the key, as an event of its own.
std::optional<int> waitingKey;

void sendWaitingKey(char32_t character = 0) {
    if (!waitingKey) return;
    int key = *std::exchange(waitingKey, {});
    // Send no key code with a character beyond ASCII. For example, "ê" is often typed with two keys, so that
    // no single code is right. But while Ctrl is held, the key is a command, and types nothing.
    if (character > 0x7F && !currentStage->controlHeld) key = 0;
    currentStage->keyPressed(key, character ? character : characterOfKey(key));
}

void typeText(const char* text) {
    for (char32_t character : TextField::cleaned(text))
        if (waitingKey)
            sendWaitingKey(character);
        else
            currentStage->keyPressed(0, character);
}

void windowChanged(const SDL_WindowEvent& change) {
    switch (change.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_DISPLAY_CHANGED:
        return fitStage();
    case SDL_WINDOWEVENT_EXPOSED:
        return show({{0, 0, currentStage->picture().width, currentStage->picture().height}});
    case SDL_WINDOWEVENT_LEAVE:
        return currentStage->pointerLeft();
    }
}

// Tells the stage that the left mouse button was pressed or released, or that the right one was pressed.
// Everything else is ignored.
void mouseButtonChanged(const SDL_MouseButtonEvent& button) {
    const Point place = inUnits(button.x, button.y);
    const bool isDown = button.type == SDL_MOUSEBUTTONDOWN;
    if (button.button == SDL_BUTTON_RIGHT && isDown) return currentStage->pointerPressed(place, true);
    if (button.button != SDL_BUTTON_LEFT) return;
    SDL_CaptureMouse(SDL_bool(isDown)); // so that the release is reported even outside the window
    if (isDown) return currentStage->pointerPressed(place);
    currentStage->pointerReleased(place);
    // Take the pointer off the stage after a touch on a desktop's touch screen, because a lifted finger
    // points at nothing. Don't do this on phones: there, `pointerLeft` would close a card that a short tap
    // has just opened.
    if (button.which == SDL_TOUCH_MOUSEID && !Fingertip::isTouch) currentStage->pointerLeft();
}

void fingerChanged(const SDL_TouchFingerEvent& touch) {
    // Leave out fingers on a touchpad, which don't touch the screen.
    if (SDL_GetTouchDeviceType(touch.touchId) > SDL_TOUCH_DEVICE_DIRECT) return;
    if (touch.type == SDL_FINGERUP) return currentStage->fingerLifted(touch.fingerId);
    currentStage->fingerMoved(touch.fingerId,
                              {touch.x * currentStage->stageWidth, touch.y * currentStage->stageHeight});
}

// Tells the stage whether Ctrl (or Cmd) and Shift are held. For a key, reads this from the event itself,
// because Ctrl and Shift may have been released since then.
void noteHeldKeys(const SDL_Event& event) {
    bool isKey = event.type == SDL_KEYDOWN || event.type == SDL_KEYUP;
    int held = isKey ? int(event.key.keysym.mod) : int(SDL_GetModState());
    // Don't count AltGr as Ctrl, because it types characters such as "@". Some systems report it as Ctrl and
    // Alt.
    currentStage->controlHeld = (held & (KMOD_CTRL | KMOD_GUI)) && !(held & (KMOD_RALT | KMOD_MODE));
    currentStage->shiftHeld = held & KMOD_SHIFT;
}

void handle(const SDL_Event& event) {
    if (event.type != SDL_TEXTINPUT) {
        sendWaitingKey();
        noteHeldKeys(event);
    }
    switch (event.type) {
    case SDL_QUIT:
        return Loop::quit(0);
    case SDL_WINDOWEVENT:
        return windowChanged(event.window);
    case SDL_MOUSEMOTION:
        return currentStage->pointerMoved(inUnits(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return mouseButtonChanged(event.button);
    case SDL_MOUSEWHEEL: {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        int steps = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -event.wheel.y : event.wheel.y;
        // A notch of the wheel scrolls three lines, as in other programs.
        if (steps) currentStage->wheelTurned(inUnits(x, y), 3 * steps);
        return;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        return fingerChanged(event.tfinger);
    case SDL_KEYDOWN:
        waitingKey = codeOf(event.key.keysym);
        return;
    case SDL_KEYUP:
        return currentStage->keyReleased(codeOf(event.key.keysym));
    case SDL_TEXTINPUT:
        return typeText(event.text.text);
    }
}

void takeInputAndPaint() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) handle(event);
    sendWaitingKey();
    paintWhenDue();
}

// Shows the phone's keyboard for a text field at `place`, or hides the keyboard if `place` is unset. A
// desktop may show suggestions beside `place` instead, while the player types.
void placeSoftKeyboard(const std::optional<Rect>& place) {
    if (place) {
        double pointsPerUnit = currentStage->factor() / pixelsPerPoint();
        SDL_Rect field{int(place->x * pointsPerUnit), int(place->y * pointsPerUnit),
                       int(place->width * pointsPerUnit), int(place->height * pointsPerUnit)};
        SDL_SetTextInputRect(&field);
    }
    if (!SDL_HasScreenKeyboardSupport()) return;
    if (place)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

void sleepInWindow(double milliseconds) {
    if (milliseconds < 1)
        SDL_Delay(1);
    else if (milliseconds > 1e9)
        SDL_WaitEvent(nullptr);
    else
        SDL_WaitEventTimeout(nullptr, int(milliseconds));
}

// Sets the window's size, and centres the window with its title bar in the free part of the screen. On a
// screen with fine pixels, the window gets more of them, so that it doesn't look too small.
void placeWindow(WindowSize units) {
    constexpr int TITLE_BAR = 40; // an estimate: no system tells the height before the window is shown
    const double pointsPerUnit = density() / pixelsPerPoint();
    int width = int(units.width * pointsPerUnit), height = int(units.height * pointsPerUnit);
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) == 0) {
        room.h -= TITLE_BAR;
        // On X11, the window's position is the corner of its title bar. On other systems, it is the corner of
        // the area below the title bar.
        if (SDL_GetCurrentVideoDriver() != std::string_view("x11")) room.y += TITLE_BAR;
        width = std::min(width, room.w);
        height = std::min(height, room.h);
        SDL_SetWindowPosition(window, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
    }
    SDL_SetWindowSize(window, width, height);
}

// Shows the game's icon in the desktop's taskbar.
void showIcon() try {
    const auto icon = Bitmap::decode(Files::read(Files::programFolder() + "Assets/png/AppIcon.png"));
    // Copy the pixels, because `Bitmap::asSurface` has no transparency, and would give the icon black
    // corners.
    SDL_Surface* copy =
        SDL_CreateRGBSurfaceWithFormat(0, icon->width, icon->height, 32, SDL_PIXELFORMAT_ARGB8888);
    if (!copy) return;
    for (int y = 0; y < icon->height; ++y)
        for (int x = 0; x < icon->width; ++x)
            static_cast<uint32_t*>(copy->pixels)[y * copy->pitch / 4 + x] = icon->pixel(x, y);
    SDL_SetWindowIcon(window, copy);
    SDL_FreeSurface(copy);
} catch (const Error&) {
    // Ignore the error: the game runs without the icon, and reports missing files itself, in the window.
}

void wakeWindow() {
    SDL_Event wake{};
    wake.type = SDL_USEREVENT;
    SDL_PushEvent(&wake);
}

} // namespace

Ref<Stage> openWindow(const Text& title, WindowSize size) {
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str()); // in the desktop's volume control
    // Let the system show the letters that are still being composed, for example in Vietnamese or Chinese.
    // The game only gets the finished text.
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
    // Let the game have the back key of Android, which would otherwise end the program.
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
#ifndef __ANDROID__
    // Use X11 on Wayland desktops too, if they have it: on Wayland itself, SDL copies the finished picture to
    // the window with OpenGL, and the program takes twice the memory.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");
    // Let SDL tell the scale of Wayland desktops. The SDL2 that is built on SDL3 would otherwise hide it.
    SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
#endif
    if (SDL_Init(SDL_INIT_VIDEO) != 0)
        throw Error("There is no display to show the game on. Add --offscreen to draw it into memory.");
    // Copy the picture without OpenGL on X11, where SDL can do both. With OpenGL, the program would take
    // twice the time to start, and twice the memory.
    if (SDL_GetCurrentVideoDriver() == std::string_view("x11"))
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // Create the window hidden: its final size depends on the density of its pixels, which SDL doesn't know
    // before there is a window.
    window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.width,
                         size.height, SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw Error(std::string("The window can't be opened: ") + SDL_GetError());
    if (!SDL_GetWindowSurface(window)) {
        const std::string why = SDL_GetError();
        SDL_DestroyWindow(std::exchange(window, nullptr));
        throw Error("The window can't show the game: " + why);
    }
    showIcon();
    SDL_SetWindowMinimumSize(window, 450, 250);
    placeWindow(size);
    SDL_ShowWindow(window);
    Point pixels = pixelSize();
    currentStage = make<Stage>(int(pixels.x), int(pixels.y), density());
    currentStage->softKeyboard = placeSoftKeyboard;
    Loop::setHost({takeInputAndPaint, nextFrameIn, sleepInWindow, wakeWindow});
    return currentStage;
}

Ref<Stage> openInMemory(WindowSize size) {
    currentStage = make<Stage>(size.width, size.height, 1.0);
    Loop::setHost({paintWhenDue, nextFrameIn, {}, {}});
    return currentStage;
}

void showSystemMessage(const Text& title, const Text& message) {
    logError(title.str() + ": " + message.str());
    if (window) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), message.c_str(), window);
}

void showInsteadOfStart(const Text& title, const Text& message) try {
    logError(title.str() + ": " + message.str());
    // Fit the text into the smallest stage, because the window's size can change while the message is shown.
    constexpr double EDGE = 24;
    const Ref<Stage> stage = window ? currentStage : openWindow(title, {700, 300});
    stage->removeChildren();
    stage->setColour(0xFFFFFF);
    auto text = make<TextField>(true);
    text->resize(Stage::LEAST_WIDTH - 2 * EDGE, Stage::LEAST_HEIGHT - 2 * EDGE);
    text->setStyle({.size = 21});
    text->setText(title + "\n\n" + message);
    text->moveTo(EDGE, EDGE);
    stage->addChild(text);
    Loop::run();
} catch (const Error&) {
    // Ignore the error: there is no display, and the log already has the message.
}

void hideWindow() {
    Sound::isHeard = false;
    Loop::setHost({}); // or the loop would wake up for input that nobody takes
    if (window) SDL_HideWindow(window);
}

void showSystemPointer(bool isShown) {
    if (window) SDL_ShowCursor(isShown ? SDL_ENABLE : SDL_DISABLE);
}
