// Tests tools/setup.sh, which builds the project for ./play and ./test, with a small project in a folder of
// its own.
#include "tests/platform/folder.h"
#include "tests/support/project.h"

namespace {

struct Setup : testing::Test {
    Folder folder;

    Setup() {
        std::filesystem::create_directories(at("first/tools"));
        std::filesystem::copy(inProject("/tools/setup.sh"), at("first/tools"));
        std::ofstream(at("first/CMakeLists.txt")) << R"(
cmake_minimum_required(VERSION 3.25)
project(example NONE)
configure_file(story ${CMAKE_BINARY_DIR}/story COPYONLY)
add_custom_target(alone COMMAND mkdir busy COMMAND sleep 0.2 COMMAND rmdir busy)
add_custom_target(broken COMMAND false)
add_custom_target(killed COMMAND sh -c "kill -KILL $shell" VERBATIM)
)";
        std::ofstream(at("first/story")) << "the story of first";
    }

    std::string at(const std::string& name) const { return folder.path + name; }

    // Runs shell commands in a project's folder, and returns whether the last one succeeded.
    bool run(const std::string& name, const std::string& commands) const {
        return std::system(("cd '" + at(name) + "' && . tools/setup.sh && " + commands).c_str()) == 0;
    }

    // Writes a new story into the folder, builds the project there, and returns the story that the build has.
    std::string build(const std::string& name) const {
        std::ofstream(at(name + "/story")) << "the story of " << name;
        EXPECT_TRUE(run(name, "build build/play all")) << name;
        return Files::read(at(name + "/build/play/story"));
    }
};

} // namespace

TEST_F(Setup, AFolderThatWasMovedOrCopiedBuildsItsOwnFiles) {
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

TEST_F(Setup, AnInterruptedBuildContinuesUnlessTheComputerHasStartedAgain) {
    EXPECT_FALSE(run("first", "build build/play broken"));
    EXPECT_TRUE(run("first", "! ls build/play | grep _since_")) << "a failed build has ended, too";
    const auto interrupt = [&] { EXPECT_FALSE(run("first", "export shell=$$ && build build/play killed")); };
    interrupt();
    std::ofstream(at("first/build/play/kept"));
    build("first");
    EXPECT_TRUE(std::filesystem::exists(at("first/build/play/kept")));

    interrupt();
    // Give the file that marks the build the name that it would have if the computer had started again since.
    EXPECT_TRUE(run("first", "f=$(echo build/play/*_since_*) && mv $f ${f%_since_*}_since_an_earlier_start"));
    build("first");
    EXPECT_FALSE(std::filesystem::exists(at("first/build/play/kept")))
        << "a power failure may have damaged it";
}

TEST_F(Setup, TwoBuildsOfAFolderRunOneAfterTheOther) {
    EXPECT_TRUE(run("first", "{ (build build/play alone) & build build/play alone; } && wait $!"));
}
