#include "platform/whole_file.h"

#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <unistd.h>

namespace {

bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) return false;
        bytes.remove_prefix(size_t(written));
    }
    return fsync(file) == 0;
}

} // namespace

int writeWhole(const std::string& path, std::string_view bytes) {
    std::string draft = path + ".XXXXXX";
    const int file = mkostemp(draft.data(), O_CLOEXEC);
    if (file < 0) return errno;
    const bool isWritten = writeAll(file, bytes) && rename(draft.c_str(), path.c_str()) == 0;
    const int why = isWritten ? 0 : errno;
    close(file);
    if (!isWritten) {
        unlink(draft.c_str());
        return why;
    }
    // The new name is on the device once its folder is.
    const auto folder = std::filesystem::absolute(path).parent_path();
    if (const int names = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); names >= 0) {
        fsync(names);
        close(names);
    }
    return 0;
}
