// A temporary folder for the data of a benchmark, which is deleted together with this object.
#pragma once

#include <cstdlib>
#include <filesystem>

struct ScratchFolder {
    ScratchFolder() { mkdtemp(path.data()); }
    ~ScratchFolder() { std::filesystem::remove_all(path); }

    std::string path = std::filesystem::temp_directory_path() / "dellbrine-XXXXXX";
};
