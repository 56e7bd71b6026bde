// The folders of the program and of its user, whole files, and the packaged files. Folders end with "/".
#pragma once

#include "platform/callback.h"
#include "platform/text.h"
#include "platform/whole_file.h"

namespace Files {

// Where the program lies, with the packaged files below it in "Assets/".
const std::string& programFolder();

// What the program keeps for its user, who alone may look into it. The program's start may name another one.
const std::string& dataFolder();
void useDataFolder(const Text& folder);

// Both raise an Error that names the file.
std::string read(const Text& path);
void write(const Text& path, std::string_view bytes, OnDevice when = OnDevice::atOnce); // as `writeWhole`

} // namespace Files

// A packaged file that has been asked for.
class PackagedFile : public Object {
public:
    Text path; // below the program's folder: "Assets/png/UICursor.png"
    std::string bytes;
};

// Reads a packaged file and calls one of both with the PackagedFile, always as a later event. Files come in
// the order in which they were asked for.
void loadPackaged(const Text& path, const Callback& loaded, const Callback& failed = {});
