// Reads and writes whole files, and finds the folders of the program and of its user's data. Also loads the
// files that come with the program, such as its pictures. The names of all folders end with "/".
#pragma once

#include "platform/callback.h"
#include "platform/text.h"
#include "platform/whole_file.h"

namespace Files {

// Returns the program's own folder. Its subfolder "Assets/" has the files that come with the program.
const std::string& programFolder();

// Returns the folder with the user's settings and other data. If the folder is missing, the program creates
// it, and only this user can open it.
const std::string& dataFolder();
// Chooses another data folder, for the start option --data.
void useDataFolder(const Text& folder);

// Read and write a whole file. If this fails, they throw an Error that names the file.
std::string read(const Text& path);
// Keeps the old content until the new one is written completely, as `writeWhole` does.
void write(const Text& path, std::string_view bytes);

} // namespace Files

// A file that comes with the program, after `loadPackaged` has read it.
class PackagedFile : public Object {
public:
    Text path; // relative to the program's folder, such as "Assets/png/UICursor.png"
    std::string bytes;
};

// Reads a file that comes with the program, and calls `loaded` or `failed` with the PackagedFile. Never calls
// them before this function has returned. The calls come in the order in which the files were asked for.
void loadPackaged(const Text& path, const Callback& loaded, const Callback& failed = {});
