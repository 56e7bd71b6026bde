// What the game gets from the system: the player's browser and mail program, the clipboard, and random
// numbers.
#pragma once

#include "platform/text.h"

#include <functional>

namespace System {

// Opens a web address in the player's browser, or a "mailto:" address without "?", "&" or "%" in the mail
// program. Raises an Error for any other address: an address from a story or another player must never start
// another program.
void openAddress(const Text& address);
// For tests: if this function is set, it gets each address that may be opened, and no browser opens.
extern std::function<void(const std::string&)> addressListener;

// Read and set the text in the clipboard. The text is unset if the clipboard contains none. Without a window,
// the program uses a clipboard of its own.
Text clipboardText();
void setClipboardText(const Text& text);

} // namespace System

namespace Random {

// Returns a random number from 0 up to 1, but never 1 itself.
double next();
// Starts the random numbers again. After the same seed, `next` returns the same numbers. For tests.
void seed(uint64_t seed);

} // namespace Random
