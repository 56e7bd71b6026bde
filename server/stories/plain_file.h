// Reads files from the folders of stories. Use this for all of them, because strangers have put them there:
// if a file is a pipe, for example, an ordinary read could wait for ever.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace server {

// Returns how many bytes a file of a story may have. This depends on the ending of `path`. Lua files and
// translations have a lower limit, which `Manuscript::source` checks.
size_t mostBytesOf(const std::string& path);

// Returns the first bytes of the file, at most `most`, without the byte order mark that some editors write
// before a text. Returns nothing if there is no ordinary file at `path`, or if it can't be read.
std::optional<std::string> plainFile(const std::filesystem::path& path, size_t most);
inline std::optional<std::string> plainFile(const std::filesystem::path& path) {
    return plainFile(path, mostBytesOf(path));
}

} // namespace server
