// Events: what has happened, to which display, and on its way up who hears of it.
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
    Ref<Display> target;        // what it happened to
    Ref<Display> currentTarget; // whose handler runs now

    // No display further up hears of it.
    void stop() { isStopped = true; }
    // What the platform would do by itself, such as moving the focus at Tab, is left out.
    void cancel() { isCancelled = isCancelled || cancelable; }

    bool isStopped = false, isCancelled = false;
};

// "press", "release", "click", "doubleClick", "move", "over", "out" and "wheel" go up from the object that is
// hit. "enter" and "leave" tell an object that the pointer came to it or its children, and left them all.
// "rightPress" is a press of the right button.
class PointerEvent : public Event {
public:
    Point stagePoint;
    int delta = 0; // lines that the wheel scrolls, positive away from the player
    bool control = false, shift = false;
    Ref<Display> related; // where the pointer came from or goes to

    // In the coordinates of an object.
    Point in(const Display& object) const;
};

// "keyDown" and "keyUp", at the object with the focus. One event carries both: the key, such as `Key::ENTER`,
// and what it types. A character without a key of its own, such as a composed accent, comes with key 0.
class KeyEvent : public Event {
public:
    int keyCode = 0;
    char32_t character = 0;
    bool control = false, shift = false;
};

// "focusIn" and "focusOut". `related` is the other side: who lost the focus, or who gets it; empty for
// nobody.
class FocusEvent : public Event {
public:
    Ref<Display> related;
};
