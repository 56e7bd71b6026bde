#include "platform/whole_file.h"

#include "platform/thread.h"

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

// Waits until a written file and its folder are safely on the device, and closes both. The folder matters
// too, because it contains the file's new name.
void syncAndClose(int file, int folder) {
    for (const int each : {file, folder}) {
        if (each < 0) continue;
        fsync(each);
        close(each);
    }
}

} // namespace

int writeWhole(const std::string& path, std::string_view bytes, OnDevice when) {
    std::string draft = path + ".XXXXXX";
    const int file = mkostemp(draft.data(), O_CLOEXEC);
    if (file < 0) return errno;
    const bool isWritten = writeAll(file, bytes) && (when == OnDevice::soon || fsync(file) == 0) &&
                           rename(draft.c_str(), path.c_str()) == 0;
    if (!isWritten) {
        const int why = errno;
        close(file);
        unlink(draft.c_str());
        return why;
    }
    const auto parent = std::filesystem::absolute(path).parent_path();
    const int folder = open(parent.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (when == OnDevice::soon)
        beginThread([=] { syncAndClose(file, folder); }).detach();
    else
        syncAndClose(file, folder);
    return 0;
}
