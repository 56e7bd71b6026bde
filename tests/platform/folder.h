// A folder of its own for a test, gone with it. It stands in for the user's data folder.
#pragma once

#include "platform/files.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

class Folder {
public:
    Folder() {
        std::string made = testing::TempDir() + "dellbrine-XXXXXX";
        path = mkdtemp(made.data()) + std::string("/");
        Files::useDataFolder(path);
    }
    ~Folder() { std::filesystem::remove_all(path); }

    std::string path;
};
