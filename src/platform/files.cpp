/*
 * Whole-file reads and writes turn system error codes into an Error that names the path and the
 * reason. Packaged files take the same reading path, but inside a task given to the Loop, where an
 * Error becomes a call of `failed`. The two folder names are worked out on first request and then
 * kept.
 */
#include "platform/files.h"

#include "platform/loop.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

namespace {

std::string chosenDataFolder;

// Takes over a path that SDL allocated: copies it, then frees it, so the caller must not use it
// again.
std::string folderFrom(char* path) {
    if (!path) throw Error("There is no folder for the program's data.");
    std::string folder = path;
    SDL_free(path);
    return folder;
}

[[noreturn]] void raiseFor(const Text& path, const char* what, const std::string& why) {
    throw Error("The file " + path.str() + " can't be " + what + ": " + why + ".");
}

} // namespace

const std::string& Files::programFolder() {
    static const std::string folder = folderFrom(SDL_GetBasePath());
    return folder;
}

const std::string& Files::dataFolder() {
    if (chosenDataFolder.empty()) chosenDataFolder = folderFrom(SDL_GetPrefPath(nullptr, "dellbrine"));
    return chosenDataFolder;
}

void Files::useDataFolder(const Text& folder) {
    // The added "/" makes the first `parent_path` strip only the slash: "/a/b/" gives "/a/b", then
    // "/a". Only the last folder is left for `mkdir`, which makes it private. An existing folder
    // keeps its permissions.
    auto path = std::filesystem::absolute(folder.str() + "/").lexically_normal();
    std::filesystem::create_directories(path.parent_path().parent_path());
    if (mkdir(path.c_str(), 0700) != 0 && errno != EEXIST) raiseFor(folder, "made", std::strerror(errno));
    chosenDataFolder = path;
}

std::string Files::read(const Text& path) {
    Descriptor file{open(path.c_str(), O_RDONLY | O_CLOEXEC)};
    struct stat about = {};
    if (file.number < 0 || fstat(file.number, &about) != 0) raiseFor(path, "read", std::strerror(errno));
    std::string bytes(about.st_size, 0);
    size_t filled = 0;
    // One `read` may return fewer bytes than requested, so continue at `filled`. A count of 0
    // means that the file has become shorter since `fstat`; `resize` then cuts off the unused
    // zeros.
    while (filled < bytes.size()) {
        ssize_t count = ::read(file.number, &bytes[filled], bytes.size() - filled);
        if (count < 0) raiseFor(path, "read", std::strerror(errno));
        if (count == 0) break;
        filled += count;
    }
    bytes.resize(filled);
    return bytes;
}

void Files::write(const Text& path, std::string_view bytes) {
    if (int why = writeWhole(path.str(), bytes)) raiseFor(path, "written", std::strerror(why));
}

void loadPackaged(const Text& path, const Callback& loaded, const Callback& failed) {
    Loop::deliver([path, loaded, failed] {
        auto file = make<PackagedFile>();
        file->path = path;
        try {
            file->bytes = Files::read(Files::programFolder() + path.str());
        } catch (const Error& error) {
            logError(error.message);
            // `failed` gets the file with its path set but `bytes` empty.
            return runGuarded(failed, file.get());
        }
        runGuarded(loaded, file.get());
    });
}
