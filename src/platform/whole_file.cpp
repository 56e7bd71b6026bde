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
    return true;
}

} // namespace

int writeWhole(const std::string& path, std::string_view bytes) {
    std::string draft = path + ".XXXXXX";
    const Descriptor file{mkostemp(draft.data(), O_CLOEXEC)};
    if (file.number < 0) return errno;
    if (!writeAll(file.number, bytes) || fsync(file.number) != 0 ||
        rename(draft.c_str(), path.c_str()) != 0) {
        const int why = errno;
        unlink(draft.c_str());
        return why;
    }
    // Sync the folder too, because it contains the file's new name. A folder that the user can't read can't
    // be synced.
    const auto parent = std::filesystem::absolute(path).parent_path();
    const Descriptor folder{open(parent.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
    if (folder.number >= 0) fsync(folder.number);
    return 0;
}
