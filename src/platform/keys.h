// The key codes that a KeyEvent carries, such as Key::ENTER. A letter has the code of the capital letter
// ('A'), a digit that of the digit ('7').
#pragma once

#include <cstdint>

namespace Key {
constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, ESCAPE = 27, PAGE_UP = 33, PAGE_DOWN = 34, END = 35,
              HOME = 36, LEFT = 37, UP = 38, RIGHT = 39, DOWN = 40, DELETE = 46, C = 'C', V = 'V';
}

// Returns the key code of the key that SDL calls `sdlKey`, or 0 if the key has none.
int keyCodeOf(int32_t sdlKey);
// Returns the character of Enter, Tab, Backspace or Escape, whose number is the same as the key code. Returns
// 0 for any other key: if that key types a character, the system reports the character.
char32_t characterOfKey(int keyCode);
