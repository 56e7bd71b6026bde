// Tests tools/setup.sh, which builds the project for ./play and ./test, with a project that only copies a
// file.
#include "tests/platform/folder.h"
#include "tests/support/project.h"

TEST(Setup, AFolderThatWasMovedOrCopiedBuildsItsOwnFiles) {
    Folder folder;
    const auto at = [&](const std::string& name) { return folder.path + name; };
    std::filesystem::create_directories(at("first/tools"));
    std::filesystem::copy(inProject("/tools/setup.sh"), at("first/tools"));
    std::ofstream(at("first/CMakeLists.txt")) << R"(
cmake_minimum_required(VERSION 3.25)
project(example NONE)
configure_file(story ${CMAKE_BINARY_DIR}/story COPYONLY)
)";

    // Writes a new story into the folder, builds the project there, and returns the story that the build has.
    const auto build = [&](const std::string& name) {
        std::ofstream(at(name + "/story")) << "the story of " << name;
        const std::string command = "cd '" + at(name) + "' && . tools/setup.sh && build build/play all";
        EXPECT_EQ(std::system(command.c_str()), 0) << name;
        return Files::read(at(name + "/build/play/story"));
    };
    EXPECT_EQ(build("first"), "the story of first");
    std::filesystem::copy(at("first"), at("a copy"), std::filesystem::copy_options::recursive);
    EXPECT_EQ(build("a copy"), "the story of a copy");
    std::filesystem::rename(at("first"), at("moved"));
    EXPECT_EQ(build("moved"), "the story of moved");

    std::ofstream(at("moved/build/play/kept"));
    // Files that are copied from read-only sources are read-only, too.
    std::filesystem::permissions(at("moved/build/play/kept"), std::filesystem::perms::owner_read);
    std::filesystem::create_symlink(at("moved"), at("link"));
    EXPECT_EQ(build("link"), "the story of link");
    EXPECT_TRUE(std::filesystem::exists(at("moved/build/play/kept")))
        << "the path is another, the folder isn't";
}
