// An Event says what has happened to a display, such as a click. `Display::send` passes it to the listeners
// of that display. If the event bubbles, the listeners of the displays that contain it get the event too.
#pragma once

#include "platform/callback.h"
#include "platform/geometry.h"
#include "platform/keys.h"
#include "platform/text.h"

class Display;

class Event : public Object {
public:
    void build(std::string eventType, bool goesUp = false, bool canBeCancelled = false) {
        type = std::move(eventType);
        bubbles = goesUp;
        cancelable = canBeCancelled;
    }

    std::string type;
    bool bubbles = false, cancelable = false;
    Ref<Display> target;        // the display to which the event happened
    Ref<Display> currentTarget; // the display whose listener runs now

    // Keeps the event from the displays that contain the current one. All listeners of the current display
    // still get it.
    void stop() { isStopped = true; }
    // Prevents what the game does by itself after the listeners have run, such as moving the focus when Tab
    // is pressed. Has no effect on events that aren't `cancelable`.
    void cancel() { isCancelled = isCancelled || cancelable; }

    bool isStopped = false, isCancelled = false;
};

// An event of the mouse or a finger. Each of these events goes to one display, usually the one under the
// pointer, and then to the displays that contain it:
// - "press", "release", "click" and "doubleClick"
// - "rightPress": the right mouse button was pressed
// - "hold": a finger has rested on the display, or has tapped a display that doesn't react to clicks
// - "move" and "wheel"; on a phone also "swipeForward", for a finger that goes left or up, and "swipeBack"
// - "over" and "out": the pointer has come to the display, or has left it
//
// Three more events treat a display and everything in it as one area:
// - "enter": the pointer has come into this area
// - "point": sent once after each "enter", but only when the mouse moves or its wheel turns
// - "leave": the pointer has left this area
//
// Tooltips open at "point" with a mouse, or at "hold" on a phone (see platform/fingertip.h). They close at
// "leave".
//
// A click with the mouse usually sends "leave" and then "enter", although the pointer is still there. This
// closes the tooltip, which could cover what the click has opened. But if a display has a tooltip and no
// listener for clicks, a click on it normally sends neither event, and the tooltip stays open.
class PointerEvent : public Event {
public:
    Point stagePoint;
    int delta = 0; // how many lines to scroll at "wheel"; positive when the wheel turns away from the player
    bool control = false, shift = false;
    // At "over" and "enter", the display that the pointer came from. At "out" and "leave", the display that
    // it goes to.
    Ref<Display> related;

    // Returns the pointer's place in the coordinates of `object`.
    Point in(const Display& object) const;
};

// A key was pressed ("keyDown") or released ("keyUp"). The display with the focus gets this event, or else
// the stage.
class KeyEvent : public Event {
public:
    int keyCode = 0;        // such as `Key::ENTER`; usually 0 for characters outside ASCII, such as "é"
    char32_t character = 0; // what the key types; only set at "keyDown"
    bool control = false, shift = false;
};

// A display gets the keyboard focus ("focusIn") or loses it ("focusOut"). `related` is the display that had
// the focus before, or that gets it next. It is empty if there is none.
class FocusEvent : public Event {
public:
    Ref<Display> related;
};
