// Finds out what a power failure would leave of the files that the game and its server write. While the
// object exists, it remembers the content that each file had when the program last synced it, and the names
// that each folder had when the program last synced the folder.
#pragma once

#include <filesystem>
#include <functional>

class SyncedFiles {
public:
    // `whenSynced` runs after each sync, with the path of the file or folder. It runs on the thread that
    // syncs, and the server has threads of its own.
    explicit SyncedFiles(std::function<void(const std::filesystem::path&)> whenSynced = {});
    ~SyncedFiles();
    SyncedFiles(const SyncedFiles&) = delete;

    // Copies what a power failure would leave of the user's data folder now.
    void copyDataFolder(const std::filesystem::path& target) const;
};
