// A temporary folder for a test, which is deleted together with this object. It also becomes the user's data
// folder.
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
