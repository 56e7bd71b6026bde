// Finds the project's own files, such as the test story. The build folder has a link to the project: if the
// program contained the project's path, the compiler's cache couldn't be used for another checkout.
#pragma once

#include "platform/files.h"

// Returns the full path of a file or folder in the project. `path` is its path inside the project, and begins
// with a slash: "/stories", for example.
inline std::string inProject(const std::string& path) { return Files::programFolder() + "project" + path; }
