// The game's own mouse pointer: a picture that lies above everything where the mouse is, and is hidden while
// that is outside. Whoever reacts to the pointer switches it by name when the pointer comes ("button",
// "clue", "person" ...) and back to "default" when it leaves. On phones it is there, but never seen.
#pragma once

#include "core/lifetime.h"
#include "platform/display.h"

class CursorControl {
public:
    static void loadCursor();
    // A name, or its number from "1" on. An unknown one shows a plain pointer.
    static void changeCursorType(const Text& cursorName);
    static void resetCursorToDefault() { changeCursorType("default"); }
    // The name of a number in a story's data, which counts from 0.
    static Text getMouseByID(const Text& mouseID);

    // The hub's two pictures, or those of the story's theme.
    static bool IsMarket() { return isMarket; }
    static void setIsMarket(bool market);

    static inline OfRun<Ref<Display>> cursor;

private:
    // The hot spot is the point of the picture under the pointer.
    static void show(const Ref<Bitmap>& picture, Point hotSpot);
    static void followMouse();
    static void hideSystemPointer();

    static inline OfRun<bool> isMarket = true;
};

// As long as the pointer is over a display.
void showCursorOver(const Ref<Display>& over, const Text& cursorName);
inline void showButtonCursor(const Ref<Display>& over) { showCursorOver(over, "button"); }
