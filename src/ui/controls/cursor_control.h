// The game's own mouse pointer, a picture above everything else. On phones, it is never visible.
//
// To change the pointer while it is over a display:
//
//     showCursorOver(portrait, "person");
#pragma once

#include "core/lifetime.h"
#include "platform/display.h"

class CursorControl {
public:
    static void loadCursor();
    // Shows another cursor. `cursorName` is its name, such as "clue" or "person", or its number, counted from
    // 1. For an unknown name, the cursor is a plain pointer.
    static void changeCursorType(const Text& cursorName);
    static void resetCursorToDefault() { changeCursorType("default"); }
    // Returns the name of the cursor that has this number in a story's data, for example for a door. These
    // numbers begin at 0, not at 1 as those of `changeCursorType`. Empty for an unknown number.
    static Text getMouseByID(const Text& mouseID);

    // Whether the pointer has the hub's two pictures, one for buttons and one for everything else. If not, it
    // has the pictures of the story's theme.
    static bool IsMarket() { return isMarket; }
    static void setIsMarket(bool market);

    static inline OfRun<Ref<Display>> cursor;

private:
    // Shows a picture as the pointer. `hotSpot` is the point of the picture that marks the mouse's position.
    static void show(const Ref<Bitmap>& picture, Point hotSpot);
    static void followMouse();
    static void hideSystemPointer();

    static inline OfRun<bool> isMarket = true;
};

void showCursorOver(const Ref<Display>& over, const Text& cursorName);
inline void showButtonCursor(const Ref<Display>& over) { showCursorOver(over, "button"); }
