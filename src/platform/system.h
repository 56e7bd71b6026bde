// What the device does for the game: its browser and mail program, its clipboard, and chance.
#pragma once

#include "platform/text.h"

#include <functional>

namespace System {

// Shows a web address in the player's browser, or a "mailto:" address in the mail program, with nothing
// behind it. Others raise an Error: addresses come from stories and other players, and must not start
// anything else.
void openAddress(const Text& address);
// Tests read the addresses here, and nothing opens.
extern std::function<void(const std::string&)> addressListener;

// Unset when the clipboard holds no text. Without a window it is one of the program's own.
Text clipboardText();
void setClipboardText(const Text& text);

} // namespace System

namespace Random {

// From 0 up to, but never, 1.
double next();
// The same seed gives the same numbers again.
void seed(uint64_t seed);

} // namespace Random
