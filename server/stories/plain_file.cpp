#include "server/stories/plain_file.h"

#include "platform/limits.h"
#include "platform/whole_file.h"

#include <algorithm>
#include <fcntl.h>
#include <sys/stat.h>

namespace server {

size_t mostBytesOf(const std::string& path) {
    constexpr std::pair<std::string_view, size_t> MOST[] = {{".mp3.txt", Limits::TEXT_BYTES},
                                                            {".svg", Limits::PICTURE_BYTES},
                                                            {".png", Limits::PICTURE_BYTES},
                                                            {".jpg", Limits::PICTURE_BYTES},
                                                            {".jpeg", Limits::PICTURE_BYTES}};
    const auto most = std::ranges::find_if(MOST, [&](auto& row) { return path.ends_with(row.first); });
    return most == std::end(MOST) ? Limits::FILE_BYTES : most->second;
}

std::optional<std::string> plainFile(const std::filesystem::path& path, size_t most) {
    // Or else a pipe would open only when somebody writes to it.
    const Descriptor file{open(path.c_str(), O_RDONLY | O_NONBLOCK | O_NOCTTY | O_CLOEXEC)};
    struct stat facts {};
    if (file.number < 0 || fstat(file.number, &facts) != 0 || !S_ISREG(facts.st_mode)) return std::nullopt;
    // What it has grown by since then is left out: it may never end.
    std::string bytes(std::min(most, size_t(facts.st_size)), '\0');
    const ssize_t size = read(file.number, bytes.data(), bytes.size());
    if (size < 0) return std::nullopt;
    bytes.resize(size_t(size));
    if (bytes.starts_with("\xEF\xBB\xBF")) bytes.erase(0, 3); // some editors begin UTF-8 so
    return bytes;
}

} // namespace server
