#include "platform/window.h"

#include "platform/fingertip.h"
#include "platform/keys.h"
#include "platform/loop.h"
#include "platform/sound.h"
#include "platform/text_field.h"
#include "platform/timer.h"

#include <SDL.h>

namespace {

constexpr double FRAME = 1000.0 / 60;
// What a desktop shows at its plain size. Screens with finer pixels get more of them for a unit.
constexpr double PLAIN_DPI = 96, FINE_DPI = 140;

SDL_Window* window = nullptr;
Ref<Stage> shown;
double lastFrame = -FRAME;

Point pixelSize() {
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    return {double(width), double(height)};
}

double pixelsPerPoint() {
    int width = 1;
    SDL_GetWindowSize(window, &width, nullptr);
    return pixelSize().x / std::max(width, 1);
}

double density() {
    double perPoint = pixelsPerPoint();
    float dpi = 0;
    if (perPoint > 1 ||
        SDL_GetDisplayDPI(std::max(SDL_GetWindowDisplayIndex(window), 0), &dpi, nullptr, nullptr) != 0)
        return perPoint;
    // A quarter is as fine as eyes and pictures need it.
    return dpi < FINE_DPI ? 1 : std::round(dpi / PLAIN_DPI * 4) / 4;
}

Point inUnits(int x, int y) {
    double unitsPerPoint = pixelsPerPoint() / shown->factor();
    return {x * unitsPerPoint, y * unitsPerPoint};
}

void fitStage() {
    Point size = pixelSize();
    shown->resize(int(size.x), int(size.y), density());
}

// --- showing the picture ---

void show(const std::vector<PixelRect>& regions) {
    SDL_Surface* screen = SDL_GetWindowSurface(window);
    if (!screen || regions.empty()) return;
    const Bitmap& picture = shown->picture();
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

// Of a minimised window nobody sees a frame.
bool needsFrame() {
    return shown->needsFrame() && !(window && SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED);
}

void paintWhenDue() {
    if (!needsFrame() || Clock::now() < lastFrame + FRAME) return;
    lastFrame = Clock::now();
    auto regions = shown->paintFrame();
    if (window) show(regions);
}

double nextFrameIn() { return needsFrame() ? lastFrame + FRAME - Clock::now() : INFINITY; }

// --- input ---

// A key waits for the character that the system sends right behind it.
std::optional<int> heldKey;

void releaseHeldKey(char32_t character = 0) {
    if (!heldKey) return;
    int key = *std::exchange(heldKey, {});
    // Only plain letters and signs have keys of their own: "ê" comes from two.
    shown->keyPressed(character > 0x7F ? 0 : key, character ? character : characterOfKey(key));
}

void typeText(const char* text) {
    for (char32_t character : TextField::readable(text))
        if (heldKey)
            releaseHeldKey(character);
        else
            shown->keyPressed(0, character);
}

void windowChanged(const SDL_WindowEvent& change) {
    switch (change.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_DISPLAY_CHANGED:
        return fitStage();
    case SDL_WINDOWEVENT_EXPOSED:
        return show({{0, 0, shown->picture().width, shown->picture().height}});
    case SDL_WINDOWEVENT_LEAVE:
        return shown->pointerLeft();
    }
}

// The middle button and those at the sides do nothing.
void buttonMoved(const SDL_MouseButtonEvent& button) {
    const Point place = inUnits(button.x, button.y);
    const bool isDown = button.type == SDL_MOUSEBUTTONDOWN;
    if (button.button == SDL_BUTTON_RIGHT && isDown) return shown->pointerPressed(place, true);
    if (button.button != SDL_BUTTON_LEFT) return;
    SDL_CaptureMouse(SDL_bool(isDown)); // a release outside the window still comes
    if (isDown) return shown->pointerPressed(place);
    shown->pointerReleased(place);
    // A finger that is lifted is nowhere. On a phone the stage knows that.
    if (button.which == SDL_TOUCH_MOUSEID && !Fingertip::isTouch) shown->pointerLeft();
}

void touched(const SDL_TouchFingerEvent& touch) {
    // Fingers on a touchpad are nowhere on the screen.
    if (SDL_GetTouchDeviceType(touch.touchId) > SDL_TOUCH_DEVICE_DIRECT) return;
    if (touch.type == SDL_FINGERUP) return shown->fingerLifted(touch.fingerId);
    shown->fingerMoved(touch.fingerId, {touch.x * shown->stageWidth, touch.y * shown->stageHeight});
}

// What was held when it happened, which may be let go by now.
void noteHeldKeys(const SDL_Event& event) {
    bool isKey = event.type == SDL_KEYDOWN || event.type == SDL_KEYUP;
    int held = isKey ? int(event.key.keysym.mod) : int(SDL_GetModState());
    // AltGr counts as Control and Alt on some systems, and types characters such as "@".
    shown->controlHeld = (held & (KMOD_CTRL | KMOD_GUI)) && !(held & (KMOD_RALT | KMOD_MODE));
    shown->shiftHeld = held & KMOD_SHIFT;
}

void take(const SDL_Event& event) {
    if (event.type != SDL_TEXTINPUT) {
        releaseHeldKey();
        noteHeldKeys(event);
    }
    switch (event.type) {
    case SDL_QUIT:
        return Loop::quit(0);
    case SDL_WINDOWEVENT:
        return windowChanged(event.window);
    case SDL_MOUSEMOTION:
        return shown->pointerMoved(inUnits(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return buttonMoved(event.button);
    case SDL_MOUSEWHEEL: {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        int steps = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -event.wheel.y : event.wheel.y;
        // As all over the desktop, a notch of the wheel is three lines.
        if (steps) shown->wheelTurned(inUnits(x, y), 3 * steps);
        return;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        return touched(event.tfinger);
    case SDL_KEYDOWN:
        heldKey = keyCodeOf(event.key.keysym.sym);
        return;
    case SDL_KEYUP:
        return shown->keyReleased(keyCodeOf(event.key.keysym.sym));
    case SDL_TEXTINPUT:
        return typeText(event.text.text);
    }
}

void takeInputAndPaint() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) take(event);
    releaseHeldKey();
    paintWhenDue();
}

// Phones raise their keyboard over the lower half; a desktop only wants to know where its own helpers should
// show.
void placeSoftKeyboard(const std::optional<Rect>& place) {
    if (place) {
        double pointsPerUnit = shown->factor() / pixelsPerPoint();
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

bool isInvisible(std::string_view driver) {
    return driver == "offscreen" || driver == "dummy" || driver == "evdev";
}

// In the middle of what the screen has free, with its title bar. A unit is as large on a fine screen as on
// others.
void placeWindow(WindowSize units) {
    constexpr int TITLE_BAR = 40; // about: how high it is, no system tells before the window is seen
    const double pointsPerUnit = density() / pixelsPerPoint();
    int width = int(units.width * pointsPerUnit), height = int(units.height * pointsPerUnit);
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) == 0) {
        room.h -= TITLE_BAR;
        // X11 takes a place for that of the title bar, other systems for that of what lies below it.
        if (SDL_GetCurrentVideoDriver() != std::string_view("x11")) room.y += TITLE_BAR;
        width = std::min(width, room.w);
        height = std::min(height, room.h);
        SDL_SetWindowPosition(window, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
    }
    SDL_SetWindowSize(window, width, height);
}

void wakeWindow() {
    SDL_Event wake{};
    wake.type = SDL_USEREVENT;
    SDL_PushEvent(&wake);
}

} // namespace

Ref<Stage> openWindow(const Text& title, WindowSize size) {
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
#ifndef __ANDROID__
    // The finished picture is only copied. A graphics library for that would double the start and the memory.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
#endif
    // Without a display SDL falls back on windows that nobody sees.
    if (SDL_Init(SDL_INIT_VIDEO) != 0 ||
        (!SDL_getenv("SDL_VIDEODRIVER") && isInvisible(SDL_GetCurrentVideoDriver())))
        throw Error("There is no display to show the game on. Add --offscreen to draw it into memory.");
    // How fine its pixels are, it tells when it is there.
    window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.width,
                         size.height, SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw Error(std::string("The window can't be opened: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(window, 450, 250);
    placeWindow(size);
    SDL_ShowWindow(window);
    Point pixels = pixelSize();
    shown = make<Stage>(int(pixels.x), int(pixels.y), density());
    shown->softKeyboard = placeSoftKeyboard;
    Loop::setHost({takeInputAndPaint, nextFrameIn, sleepInWindow, wakeWindow});
    return shown;
}

Ref<Stage> openInMemory(WindowSize size) {
    shown = make<Stage>(size.width, size.height, 1.0);
    Loop::setHost({paintWhenDue, nextFrameIn, {}, {}});
    return shown;
}

void showSystemMessage(const Text& title, const Text& message) {
    logError(title.str() + ": " + message.str());
    if (window) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), message.c_str(), window);
}

void showInsteadOfStart(const Text& title, const Text& message) try {
    logError(title.str() + ": " + message.str());
    constexpr double EDGE = 24;
    const Ref<Stage> stage = window ? shown : openWindow(title, {700, 300});
    stage->removeChildren();
    stage->colour = 0xFFFFFF;
    auto text = make<TextField>(true);
    text->resize(stage->stageWidth - 2 * EDGE, stage->stageHeight - 2 * EDGE);
    text->setStyle({.size = 21});
    text->setText(title + "\n\n" + message);
    text->moveTo(EDGE, EDGE);
    stage->addChild(text);
    Loop::run();
} catch (const Error&) {
    // There is no display. The log tells.
}

void hideWindow() {
    Sound::isHeard = false;
    Loop::setHost({}); // which would wake for each input that nobody takes
    if (window) SDL_HideWindow(window);
}

void showSystemPointer(bool isShown) {
    if (window) SDL_ShowCursor(isShown ? SDL_ENABLE : SDL_DISABLE);
}
