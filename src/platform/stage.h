// The root of the display tree: the window's size in units, the pointer, the one focus, and the picture that
// the player sees. A window feeds it with input and shows its picture; a test does both by itself.
//
// One factor scales the whole stage: up with the density of the screen, down when the window holds less than
// 900 by 500 units. Screens know only units.
#pragma once

#include "platform/display.h"

class Timer;

struct PixelRect {
    int x = 0, y = 0, width = 0, height = 0;
};

// "pinch": two fingers are put down, move apart or together, and one is lifted. All of it is told to the
// first display at or above the place between them that listens.
class PinchEvent : public PointerEvent {
public:
    enum class Phase { begin, step, end };
    Phase phase = Phase::begin;
    double factor = 1; // by which the way between the fingers has grown since the event before
};

class Stage : public Display {
public:
    void build(int pixelWidth, int pixelHeight, double density = 1);

    double stageWidth = 0, stageHeight = 0;
    int colour = 0; // behind everything

    // Sends "resize" when the size in units has changed.
    void resize(int pixelWidth, int pixelHeight, double density);
    double factor() const { return pixelsPerUnit; }

    // Lies over all children and does not count as one of them: for the platform's own text fields, and the
    // game's own pointer.
    Ref<Display> overlay;

    // --- input; places in units ---
    void pointerMoved(Point place);
    void pointerLeft() { hover({}); }
    void pointerPressed(Point place, bool rightButton = false);
    void pointerReleased(Point place);
    void wheelTurned(Point place, int delta);
    // A finger comes down or moves. The first one is the pointer as well, which is told by itself.
    void fingerMoved(int64_t finger, Point place);
    void fingerLifted(int64_t finger);
    void keyPressed(int keyCode, char32_t character);
    void keyReleased(int keyCode);
    bool controlHeld = false, shiftHeld = false;
    Point pointerPlace() const { return pointerAt; } // where it was last; 0, 0 until it has come
    bool hasPointer() const { return bool(hovered); }
    bool isPointerDown() const { return bool(pressed); } // on something that may be clicked or dragged
    // The press under way has become something else: its release is no click, and ends a run of them.
    void cancelClick() { isClickCancelled = true; }
    // The same, for who drags something along with the pointer. A hand that only slips still clicks.
    void cancelClickOfDrag();
    // The next click is one by itself, however soon it comes. Whoever hears one and does nothing says so: it
    // has missed something beside it.
    void forgetClick() { run = {}; }
    // The press under way may belong to a double click: what its first half has opened is to stay.
    bool isClickRepeated() const { return bool(run); }

    // --- focus ---
    // A change asked for while a focus event is under way waits until that event has ended.
    void setFocus(const Ref<Display>& display);
    Ref<Display> focus() const { return focused; }
    // Whether keys reach a display, as no window over it holds them.
    bool hasKeys(const Display& display);
    // Set by a window that has a soft keyboard: raises it for an editable display at this place, in units, or
    // takes it away without one.
    std::function<void(const std::optional<Rect>& place)> softKeyboard;

    // --- picture ---
    bool needsFrame() const { return !marked.empty() || !damage.empty(); }
    // Paints what has changed and tells which parts those are.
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
    void point(const std::string& type, const Ref<Display>& target, int delta = 0,
               const Ref<Display>& related = {}, bool bubbles = true);
    bool hasRunEnded(const Ref<Display>& target);
    // False for what a run of clicks has brought under the pointer: it takes no keys from what has opened,
    // and shows no card.
    bool isMeant(const Ref<Display>& target) const;
    void click(const Ref<Display>& target);
    void hover(const Ref<Display>& target);
    void askByMoving();
    void held(const Ref<Display>& target);
    void endHold();
    double fingerSpan() const;
    void pinch(PinchEvent::Phase phase, double factor = 1);
    Ref<Display> keyHolder();
    void focusNext(int step);
    void askForKeyboard() const;
    void forgetPointerAndFocus(Display& leaving);

    double pixelsPerUnit = 1;
    Ref<Bitmap> pixels;
    std::vector<Display*> marked; // on the stage, where their parents hold them; some have left: null
    std::vector<PixelRect> damage;

    Point pointerAt, pressedAt;
    Weak<Display> hovered, pressed;
    std::vector<Weak<Display>> entered; // everything the pointer is in, from the stage to the hovered object
    std::vector<Weak<Display>> asked; // by a mouse, since it came to them or the last click took their cards
    bool isClickCancelled = false;

    // Many people click twice or more whatever they want to open. Clicks in one place, soon after each other,
    // are a run. It means what its first click has meant, and is heard only where it calls exactly that
    // again: what has come up under the pointer since isn't meant by it. The stage's own listeners hear all
    // that is clicked, and make no difference.
    struct Run {
        Point place;
        Weak<Display> target;
        std::vector<std::pair<Callback, Weak<Display>>> calls; // one without an owner belongs to the display
        int clicks = 0;
        double clickedAt = 0, heardAt = 0; // the last click, and the last that was heard
    };
    std::optional<Run> run;

    // One finger on a phone, which points at something only while it lies there.
    struct Touch {
        bool isDown = false;
        Weak<Timer> holding; // until it has rested long enough
        bool isAnswered = false;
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
