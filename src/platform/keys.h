// The codes of the keys, as a KeyEvent carries them. A letter's code is the capital letter ('A'), a digit's
// code the digit ('7').
#pragma once

#include <cstdint>

namespace Key {
constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, ESCAPE = 27, PAGE_UP = 33, PAGE_DOWN = 34, END = 35,
              HOME = 36, LEFT = 37, UP = 38, RIGHT = 39, DOWN = 40, DELETE = 46, C = 'C', V = 'V';
}

// Returns the code of a key of SDL's, or 0 if the key has none here.
int keyCodeOf(int32_t sdlKey);
// Returns the character that a KeyEvent carries for Enter, Tab, Backspace and Escape, which is the same
// number as the key's code. Returns 0 for all other keys: the system reports what they type.
char32_t characterOfKey(int keyCode);
