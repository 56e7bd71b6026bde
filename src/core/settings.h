// What a player or a tester can set: in the file "settings" of the data folder, a line `name = value` each,
// or at the program's start as --name=value, which goes before the file.
#pragma once

#include "platform/text.h"

#include <vector>

namespace Settings {

struct Setting {
    const char* name;
    const char* standard;
    const char* purpose;
};
extern const std::vector<Setting> all;

// Takes the program's arguments and reads the file. Raises an Error that tells where a setting stands that
// doesn't exist.
void load(int argumentCount, const char* const* arguments);

// The settings by their names, of which there must be one in `all`.
Text text(const char* name);
bool isOn(const char* name);

// Every setting with its purpose, for --help.
std::string help();

} // namespace Settings
