// Settings of the program for players and testers, such as the size of the window.
//
// To change a setting, start the program with --name=value. For all settings except `data`, you can also
// write a line `name = value` into the file "settings" in the data folder. If both are given, the command
// line counts. `all` in settings.cpp lists the settings.
#pragma once

#include "platform/text.h"

#include <vector>

namespace Settings {

struct Setting {
    const char* name;
    const char* defaultValue;
    const char* purpose;
};
extern const std::vector<Setting> all;

// Reads the program's arguments and the file "settings". If one of them has a setting that doesn't exist,
// throws an Error that says in which argument or line it is.
void load(int argumentCount, const char* const* arguments);

// Return a setting, or its standard value if it isn't set. The name must be one of those in `all`.
Text text(const char* name);
bool isOn(const char* name);

// Returns the text for --help: all settings with their purposes.
std::string help();

} // namespace Settings
