// Prints messages on the terminal. `printable` makes a text by a stranger safe to show there.
#pragma once

#include <functional>
#include <string>
#include <string_view>

// Print a line to the standard error stream. Use `logError` for faults: it makes a test of the game fail,
// unless the test expects the fault.
void logLine(std::string_view line);
void logError(const std::string& line);
// If set, gets the lines of `logError`, which are then not printed. For tests.
extern std::function<void(const std::string&)> errorListener;

// Returns a text so that a terminal can show it safely, no matter who wrote it: control characters become
// blanks, every line but the first is indented, and a long text is cut off.
std::string printable(std::string_view text);
