// Where the project's own files are. The build folder has a link to it: a path in the program itself would
// keep the compiler's cache from serving another checkout.
#pragma once

#include "platform/files.h"

// Of a path such as "/stories".
inline std::string inProject(const std::string& path) { return Files::programFolder() + "project" + path; }
