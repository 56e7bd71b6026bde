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
    // Open the file with O_NONBLOCK. Without that, opening a pipe would wait until another program opens the
    // pipe for writing.
    const Descriptor file{open(path.c_str(), O_RDONLY | O_NONBLOCK | O_NOCTTY | O_CLOEXEC)};
    struct stat facts {};
    if (file.number < 0 || fstat(file.number, &facts) != 0 || !S_ISREG(facts.st_mode)) return std::nullopt;
    // Read only as many bytes as the file had when it was opened, because a file that keeps growing might
    // never end.
    std::string bytes(std::min(most, size_t(facts.st_size)), '\0');
    const ssize_t size = read(file.number, bytes.data(), bytes.size());
    if (size < 0) return std::nullopt;
    bytes.resize(size_t(size));
    // Remove the mark that some editors write before UTF-8 text.
    if (bytes.starts_with("\xEF\xBB\xBF")) bytes.erase(0, 3);
    return bytes;
}

} // namespace server
