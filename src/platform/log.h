// What the program tells on its terminal.
#pragma once

#include <functional>
#include <string>
#include <string_view>

// One line on the standard error stream. An error line that a test does not expect fails it.
void logLine(std::string_view line);
void logError(const std::string& line);
// Tests read the errors here instead.
extern std::function<void(const std::string&)> errorListener;

// What strangers name and write reaches a terminal only so: no control character does, and no more than
// somebody reads. Where it has several lines, those behind the first are set in.
std::string printable(std::string_view text);
