// The key codes that events carry. Letters and digits have their capitals' codes.
#pragma once

#include <cstdint>

namespace Key {
constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, ESCAPE = 27, PAGE_UP = 33, PAGE_DOWN = 34, END = 35,
              HOME = 36, LEFT = 37, UP = 38, RIGHT = 39, DOWN = 40, DELETE = 46, C = 'C', V = 'V';
}

// For a key of SDL's; 0 for one that has no code.
int keyCodeOf(int32_t sdlKey);
// What a key types by itself: Enter, Tab, Backspace and Escape have a character although they print nothing.
char32_t characterOfKey(int keyCode);
