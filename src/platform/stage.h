// The root of the display tree. The stage knows the window's size, the pointer and the display with the
// focus, and paints the picture that the player sees. A window (platform/window.h) passes the player's input
// to the stage and shows its picture. Most tests use a stage without a window.
//
// Everything on the stage is measured in units. A unit has more pixels on screens with fine pixels, and fewer
// in a small window, so that at least 900 by 500 units always fit into the window.
#pragma once

#include "platform/display.h"

class Timer;

struct PixelRect {
    int x = 0, y = 0, width = 0, height = 0;
};

// The event "pinch", for two fingers on a touch screen. It is sent when both are down, whenever one of them
// moves, and when one is lifted. All events of one pinch go to the display that was between the fingers at
// first. If this display doesn't listen for "pinch", they go to its nearest parent that does.
class PinchEvent : public PointerEvent {
public:
    enum class Phase { begin, step, end };
    Phase phase = Phase::begin;
    double factor = 1; // the distance between the fingers, divided by their distance at the previous event
};

class Stage : public Display {
public:
    void build(int pixelWidth, int pixelHeight, double density = 1);

    static constexpr double LEAST_WIDTH = 900, LEAST_HEIGHT = 500; // the smallest size of a stage
    double stageWidth = 0, stageHeight = 0;
    // Changes the colour of the background, which is black at first.
    void setColour(int newColour) {
        colour = newColour;
        addDamage({0, 0, stageWidth, stageHeight});
    }

    // Fits the stage to a window of this size. Sends "resize" if the size in units has changed.
    void resize(int pixelWidth, int pixelHeight, double density);
    double factor() const { return pixelsPerUnit; }

    // Holds what is drawn above all children of the stage: the mouse pointer that the game draws, and the
    // text field that opens on phones. The overlay itself is no child.
    Ref<Display> overlay;

    // --- input; places in units ---
    void pointerMoved(Point place);
    void pointerLeft() { hover({}); }
    void pointerPressed(Point place, bool rightButton = false);
    void pointerReleased(Point place);
    void wheelTurned(Point place, int delta);
    // Tell the stage about each finger on a touch screen, so that it can send "pinch". The first finger is
    // also the pointer, so the pointer functions above must be called for it as well.
    void fingerMoved(int64_t finger, Point place);
    void fingerLifted(int64_t finger);
    void keyPressed(int keyCode, char32_t character);
    void keyReleased(int keyCode);
    bool controlHeld = false, shiftHeld = false;
    // Returns the last known place of the pointer. (0, 0) if the pointer has never been on the stage.
    Point pointerPlace() const { return pointerAt; }
    bool hasPointer() const { return bool(hovered); }
    bool isPointerDown() const { return bool(pressed); } // a display is pressed, and not released yet
    // Returns the display that the pointer finds at `place`. This is the stage itself if no other is there.
    Ref<Display> targetAt(Point place);
    // Keeps the current press from becoming a click. Call this when the press turns out to be something else,
    // such as a drag. The next click then never counts as the second one of a double click.
    void cancelClick() { isClickCancelled = true; }
    // Whether the pointer is more than 10 units away from the place of the latest press. A hand that only
    // slips a little still clicks.
    bool isDrag() const;
    void cancelClickOfDrag(); // calls `cancelClick` if `isDrag`; for displays that are dragged
    // Call this after a click that did nothing, so that the next click counts, however soon it comes.
    // Otherwise the stage could ignore a quick second click, as ClickSeries explains.
    void forgetClick() { series = {}; }
    // Returns the close button of the topmost window. Empty if there is none, or if the pointer couldn't
    // click this button now, for example because a question covers the window.
    Ref<Display> topmostCloseButton();
    // Returns whether a window has appeared so recently that the player can't have read it yet. Pass the
    // window or its close button.
    static bool isUnread(const Display& window);
    // Chooses the display that gets a click on `hit`. Empty if the click does nothing. The case screen sets
    // this function, so that a click beside a window closes the window.
    std::function<Ref<Display>(const Ref<Display>& hit)> receiverOfClick;

    // --- focus ---
    // Moves the focus to a display. If `display` is empty or not on the stage, no display has the focus
    // afterwards. If a listener of "focusOut" or "focusIn" calls this function, the focus moves on only when
    // both events have been sent.
    void setFocus(const Ref<Display>& display);
    Ref<Display> focus() const { return focused; }
    // Whether a display gets "keyDown" if it has the focus. While windows with `trapsFocus` are visible, only
    // displays in the topmost of these windows get it, and those on `overlay`, which is drawn above all
    // windows.
    bool hasKeys(const Display& display);
    // Shows the phone's keyboard for a text field at `place`, in units. Hides the keyboard if `place` is
    // unset. The window sets this function.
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

    void sendPointerEvent(const std::string& type, const Ref<Display>& target, int delta = 0,
                          const Ref<Display>& related = {}, bool bubbles = true);
    bool hasSeriesEnded(const Ref<Display>& target);
    // Whether a click may give `target` the focus and show its card (a box that explains it). In a series of
    // quick clicks, true only for the display that was hit first: the player may not mean what has appeared
    // since then.
    bool isMeant(const Ref<Display>& target) const;
    void click(const Ref<Display>& hit);
    void hover(const Ref<Display>& target);
    void askForCards();
    void sendHold(const Ref<Display>& target);
    void endHold();
    double fingerSpan() const;
    void pinch(PinchEvent::Phase phase, double factor = 1);
    void closeTopmostWindow();
    void sendClick(const Ref<Display>& target);
    Ref<Display> keyHolder();
    void focusNext(int step);
    void askForKeyboard() const;
    void forgetPointerAndFocus(Display& leaving);

    int colour = 0;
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
    // The displays in `entered` that have already got the event "point", which opens a display's card (a box
    // that explains the display). When the mouse moves, only the other displays get "point". A click that
    // closes the cards empties this list, so that the next movement of the mouse opens them again.
    std::vector<Weak<Display>> asked;
    bool isClickCancelled = false;

    // Quick clicks in the same place. Many people double-click everything that they want to open. If the
    // first click opens a window, the second one must not press a button in that window. So the stage usually
    // ignores a later click that would do something else than the first one.
    //
    // To find this out, the stage compares which functions the two clicks call, and with which values. It
    // leaves out its own listeners, because they hear the clicks on all displays.
    struct ClickSeries {
        Point place;
        Weak<Display> target;
        // The functions that the first of several quick clicks called. The stage usually ignores a later
        // click that would call other functions. Several buttons can share a plain function, so the display
        // that listens for the click is stored with it. For a method, the display is null, because the
        // Callback contains the method's object.
        std::vector<std::pair<Callback, Weak<Display>>> calls;
        int clicks = 0;
        // `clickedAt` is the time of the player's last click, and `countedAt` that of the last event "click".
        // The stage doesn't send this event for every click. For example, if the first click of a double
        // click opens a window, the second one usually can't press a button in that window.
        double clickedAt = 0, countedAt = 0;
    };
    std::optional<ClickSeries> series;

    // On a phone, the first finger on the screen acts as the pointer. This is the state of its touch.
    struct Touch {
        bool isDown = false;
        Weak<Timer> holding; // runs until the finger has rested long enough to open a card
        bool isHoldHeard = false;
    } touch;
    struct Finger {
        int64_t id;
        Point place;
    };
    std::vector<Finger> fingers; // two at most
    Weak<Display> pinched;

    Weak<Display> focused;
    bool isFocusMoving = false, isEscapeHeld = false;
    std::optional<Ref<Display>> nextFocus;
};
