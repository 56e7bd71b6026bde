// How the files in stories' folders are opened, by whichever code. Strangers have put them there, and one
// that is no plain file, such as a pipe, can hold up its reader for good.
#pragma once

#include "platform/limits.h"

#include <filesystem>
#include <optional>
#include <string>

namespace server {

// As much of its beginning as is wanted. Nothing where there is no plain file, or none that can be read.
std::optional<std::string> plainFile(const std::filesystem::path& path, size_t most = Limits::FILE_BYTES);

} // namespace server
