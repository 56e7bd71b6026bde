// The key codes that a KeyEvent carries, such as Key::ENTER. The code of a letter from A to Z is the capital
// letter, such as 'A', and the code of a digit is the digit, such as '7'. The digits of the number pad have
// other codes.
#pragma once

#include <cstdint>

namespace Key {
constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, ESCAPE = 27, PAGE_UP = 33, PAGE_DOWN = 34, END = 35,
              HOME = 36, LEFT = 37, UP = 38, RIGHT = 39, DOWN = 40, DELETE = 46, C = 'C', V = 'V';
}

// Returns the key code of the key that SDL calls `sdlKey`, or 0 if the key has none.
int keyCodeOf(int32_t sdlKey);
// Returns the character of Enter, Tab, Backspace or Escape, which has the same number as the key code.
// Returns 0 for all other keys, because the system itself reports the characters that they type.
char32_t characterOfKey(int keyCode);
