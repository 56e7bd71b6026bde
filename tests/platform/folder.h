// A temporary folder for one test, which is deleted at the end of the test. Until then, the program uses it
// as the user's data folder.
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
