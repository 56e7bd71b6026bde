// How the files in stories' folders are opened, by whichever code. Strangers have put them there, and one
// that is no plain file, such as a pipe, can hold up its reader for good.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace server {

// How many bytes a file may have, by what it is for.
size_t mostBytesOf(const std::string& path);

// As much of its beginning as is wanted, without the mark that some editors put before a text. Nothing where
// there is no plain file, or none that can be read.
std::optional<std::string> plainFile(const std::filesystem::path& path, size_t most);
inline std::optional<std::string> plainFile(const std::filesystem::path& path) {
    return plainFile(path, mostBytesOf(path));
}

} // namespace server
