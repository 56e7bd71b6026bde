// The key codes that events carry: 13 Enter, 9 Tab, 37 to 40 the arrows, letters and digits as their
// capitals' codes.
#pragma once

#include <cstdint>

// For a key of SDL's; 0 for one that has no code.
int keyCodeOf(int32_t sdlKey);
// What a key types by itself: Enter, Tab, Backspace and Escape have a character although they print nothing.
char32_t characterOfKey(int keyCode);
