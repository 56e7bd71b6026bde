// The root of the display tree. The stage knows the window's size, the pointer and the display with the
// focus, and paints the picture that the player sees. A window (platform/window.h) passes the player's input
// to the stage and shows its picture; a test does both by itself.
//
// Everything on the stage is measured in units. One factor turns units into pixels: it is larger on screens
// with fine pixels, and smaller if the window would otherwise hold less than 900 by 500 units.
#pragma once

#include "platform/display.h"

class Timer;

struct PixelRect {
    int x = 0, y = 0, width = 0, height = 0;
};

// The event "pinch", for two fingers on a touch screen: it is sent when both are down, whenever one of them
// moves, and when one is lifted. All these events go to the same display: the first one that listens for
// "pinch", from the place between the fingers upwards in the tree.
class PinchEvent : public PointerEvent {
public:
    enum class Phase { begin, step, end };
    Phase phase = Phase::begin;
    double factor = 1; // the distance between the fingers, divided by that of the event before
};

class Stage : public Display {
public:
    void build(int pixelWidth, int pixelHeight, double density = 1);

    double stageWidth = 0, stageHeight = 0;
    int colour = 0; // of the background

    // Fits the stage to a window of this size. Sends "resize" if the size in units has changed.
    void resize(int pixelWidth, int pixelHeight, double density);
    double factor() const { return pixelsPerUnit; }

    // Holds what is drawn above all children, and is not one of them: the mouse pointer that the game draws,
    // and the text field that opens on phones.
    Ref<Display> overlay;

    // --- input; places in units ---
    void pointerMoved(Point place);
    void pointerLeft() { hover({}); }
    void pointerPressed(Point place, bool rightButton = false);
    void pointerReleased(Point place);
    void wheelTurned(Point place, int delta);
    // Tell the stage about fingers on a touch screen. They are for "pinch" only: the first finger is also the
    // pointer, for which the functions above are called as well.
    void fingerMoved(int64_t finger, Point place);
    void fingerLifted(int64_t finger);
    void keyPressed(int keyCode, char32_t character);
    void keyReleased(int keyCode);
    bool controlHeld = false, shiftHeld = false;
    // Returns where the pointer was last, or (0, 0) if it hasn't come yet.
    Point pointerPlace() const { return pointerAt; }
    bool hasPointer() const { return bool(hovered); }
    bool isPointerDown() const { return bool(pressed); } // a display is pressed, and not released yet
    // Keeps the current press from becoming a click. Call this when the press turns out to be something else,
    // such as a drag. Its release then also ends a series of clicks.
    void cancelClick() { isClickCancelled = true; }
    // Calls `cancelClick` if the pointer has moved more than 10 units since the press. For displays that are
    // dragged: a hand that only slips a little still clicks.
    void cancelClickOfDrag();
    // Lets the next click count as a new one, however soon it comes. Call this when a click has done nothing:
    // the player has missed something, and will click beside it.
    void forgetClick() { series = {}; }
    // Whether the current press may belong to a double click. If so, leave open what the first click has
    // opened.
    bool isClickRepeated() const { return bool(series); }

    // --- focus ---
    // Moves the focus to a display, or to none. While an event about the focus is being sent, the change
    // waits until that event has ended.
    void setFocus(const Ref<Display>& display);
    Ref<Display> focus() const { return focused; }
    // Whether the player's keys can reach a display. They can't if a window above it holds them
    // (`trapsFocus`).
    bool hasKeys(const Display& display);
    // Shows the soft keyboard for an editable display at `place`, in units, or hides the keyboard if there is
    // no place. Set by the window.
    std::function<void(const std::optional<Rect>& place)> softKeyboard;

    // --- picture ---
    bool needsFrame() const { return !marked.empty() || !damage.empty(); }
    // Paints what has changed since the last frame, and returns the regions that it has painted.
    std::vector<PixelRect> paintFrame();
    const Bitmap& picture() const { return *pixels; }
    int framesPainted = 0;

private:
    friend class Display;

    void mark(Display& display);
    void unmark(Display& display);
    void addDamage(const Rect& box);
    void paintRegion(const PixelRect& region);

    Ref<Display> targetAt(Point place);
    void sendPointerEvent(const std::string& type, const Ref<Display>& target, int delta = 0,
                          const Ref<Display>& related = {}, bool bubbles = true);
    bool hasSeriesEnded(const Ref<Display>& target);
    // Whether the player means the display that a click hits. In a series of clicks, this is only the display
    // that the first one has hit. Any other has come under the pointer since, so it doesn't take the focus
    // and doesn't show its card.
    bool isMeant(const Ref<Display>& target) const;
    void click(const Ref<Display>& target);
    void hover(const Ref<Display>& target);
    void askForCards();
    void sendHold(const Ref<Display>& target);
    void endHold();
    double fingerSpan() const;
    void pinch(PinchEvent::Phase phase, double factor = 1);
    Ref<Display> keyHolder();
    void focusNext(int step);
    void askForKeyboard() const;
    void forgetPointerAndFocus(Display& leaving);

    double pixelsPerUnit = 1;
    Ref<Bitmap> pixels;
    // The displays that have changed since the last frame. A display that leaves the stage is replaced with a
    // null pointer.
    std::vector<Display*> marked;
    std::vector<PixelRect> damage;

    Point pointerAt, pressedAt;
    Weak<Display> hovered, pressed;
    // The display under the pointer and all its parents, from the stage down.
    std::vector<Weak<Display>> entered;
    // The displays in `entered` that a mouse has already asked to show their cards. A click that closes the
    // cards empties the list.
    std::vector<Weak<Display>> asked;
    bool isClickCancelled = false;

    // Clicks in one place, soon after each other. Many people click twice or more whatever they want to open.
    // So a later click counts only if it calls the same functions with the same values as the first one: the
    // player doesn't mean what has come under the pointer since. Listeners of the stage itself are left out
    // of this comparison, because they hear clicks on everything.
    struct ClickSeries {
        Point place;
        Weak<Display> target;
        // What the first click called. For a plain function, which has no owner, the display that listens is
        // kept too: the same function on another display is another call.
        std::vector<std::pair<Callback, Weak<Display>>> calls;
        int clicks = 0;
        double clickedAt = 0, countedAt = 0; // times of the last click, and of the last one that counted
    };
    std::optional<ClickSeries> series;

    // The finger that is the pointer on a phone. It points at something only while it touches the screen.
    struct Touch {
        bool isDown = false;
        Weak<Timer> holding; // runs until the finger has rested long enough to ask for a card
        bool isHoldHeard = false;
    } touch;
    struct Finger {
        int64_t id;
        Point place;
    };
    std::vector<Finger> fingers; // two at most
    Weak<Display> pinched;

    Weak<Display> focused;
    bool isFocusMoving = false;
    std::optional<Ref<Display>> nextFocus;
};
