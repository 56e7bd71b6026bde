/*
 * Puts its own `fsync` and `fdatasync` before those of the C library. Each call still does the
 * real sync, and if that succeeds, the file's content or the folder's list of names goes into a
 * record that belongs to the current `SyncedFiles`. `copyDataFolder` rebuilds the files from this
 * record: a folder gives the names, a name gives the inode, and the inode gives the content. A
 * mutex guards the record, because syncs can come from several threads.
 */
#include "tests/support/synced_files.h"

#include "platform/files.h"

#include <dlfcn.h>
#include <fstream>
#include <map>
#include <mutex>
#include <sstream>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

// Returns 0 if the file can't be examined, because `about` starts out zeroed.
ino_t inodeOf(const fs::path& file) {
    struct stat about = {};
    stat(file.c_str(), &about);
    return about.st_ino;
}

struct Synced {
    std::function<void(const fs::path&)> whenSynced;
    // A file that gets another name keeps its inode, and with it the synced content.
    std::map<ino_t, std::string> contents;
    // For each folder, the names it had when it was last synced, with the inode behind each name.
    std::map<fs::path, std::map<fs::path, ino_t>> folders;
};
std::mutex mutex;
// Null while nothing is recorded. The program has only this one record, so only one `SyncedFiles`
// may exist at a time.
Synced* synced = nullptr;

void remember(const fs::path& path) {
    std::function<void(const fs::path&)> whenSynced;
    {
        std::lock_guard lock(mutex);
        if (!synced) return;
        if (fs::is_directory(path)) {
            auto& names = synced->folders[path];
            // Names that were removed since the last sync of the folder must go, too.
            names.clear();
            for (const auto& file : fs::directory_iterator(path))
                if (file.is_regular_file()) names[file.path().filename()] = inodeOf(file);
        } else {
            std::ostringstream content;
            content << std::ifstream(path, std::ios::binary).rdbuf();
            synced->contents[inodeOf(path)] = content.str();
        }
        whenSynced = synced->whenSynced;
    }
    // Runs after the lock is released, on a copy of the function. It may therefore call
    // `copyDataFolder`, which locks the same mutex and would otherwise wait forever.
    if (whenSynced) whenSynced(path);
}

int syncAndRemember(const char* function, int file) {
    // `RTLD_NEXT` finds the next definition after this one, that of the C library. A call by name
    // would end up here again.
    const int result = reinterpret_cast<int (*)(int)>(dlsym(RTLD_NEXT, function))(file);
    std::error_code isGone;
    // The functions only get a file's number. Linux shows the path behind it as a link in /proc.
    const fs::path path = fs::read_symlink("/proc/self/fd/" + std::to_string(file), isGone);
    if (result == 0 && !isGone) remember(path);
    return result;
}

} // namespace

// These functions replace those of the C library, also for SQLite.
extern "C" int fsync(int file) { return syncAndRemember("fsync", file); }
extern "C" int fdatasync(int file) { return syncAndRemember("fdatasync", file); }

SyncedFiles::SyncedFiles(std::function<void(const fs::path&)> whenSynced) {
    std::lock_guard lock(mutex);
    synced = new Synced{std::move(whenSynced)};
}

SyncedFiles::~SyncedFiles() {
    std::lock_guard lock(mutex);
    delete std::exchange(synced, nullptr);
}

void SyncedFiles::copyDataFolder(const fs::path& target) const {
    const fs::path dataFolder = fs::path(Files::dataFolder()).parent_path(); // removes the slash at the end
    std::lock_guard lock(mutex);
    for (const auto& [folder, names] : synced->folders) {
        const fs::path inside = folder.lexically_relative(dataFolder);
        // Skips folders outside the data folder. If that is "/d/data", then "/d/data/saves"
        // becomes "saves" and is copied, but "/d/other" becomes "../other" and is not.
        if (inside.empty() || *inside.begin() == "..") continue;
        fs::create_directories(target / inside);
        // A file whose name was synced, but whose content never was, comes out empty.
        for (const auto& [name, inode] : names)
            std::ofstream(target / inside / name, std::ios::binary) << synced->contents[inode];
    }
}
