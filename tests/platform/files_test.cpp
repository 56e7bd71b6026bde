#include "platform/files.h"
#include "platform/loop.h"
#include "tests/platform/folder.h"

#include <sys/stat.h>

namespace {

unsigned rightsOf(const std::string& path) {
    struct stat about = {};
    EXPECT_EQ(stat(path.c_str(), &about), 0) << path;
    return about.st_mode & 0777;
}

std::string errorOf(void (*step)(const std::string&), const std::string& path) {
    try {
        step(path);
    } catch (const Error& error) {
        return error.message;
    }
    return "(none)";
}

class Reader : public Object {
public:
    void loaded(PackagedFile& file) { results.push_back(file.path.str() + ": " + file.bytes); }
    void failed(PackagedFile& file) { results.push_back(file.path.str() + " failed"); }

    std::vector<std::string> results;
};

} // namespace

TEST(Files, AWrittenFileIsCompleteAndOnlyTheUserCanReadIt) {
    Folder folder;
    const std::string path = folder.path + "notes", bytes = std::string(100000, 'x') + '\0' + "\xFF\n";
    std::ofstream(path) << "old";
    Files::write(path, bytes);
    EXPECT_EQ(Files::read(path), bytes);
    EXPECT_EQ(rightsOf(path), 0600u);
    Files::write(path, "");
    EXPECT_EQ(Files::read(path), "");
}

TEST(Files, AFailureNamesTheFileAndLeavesNoTemporaryFile) {
    Folder folder;
    auto read = [](const std::string& path) { Files::read(path); };
    auto write = [](const std::string& path) { Files::write(path, "new"); };
    std::filesystem::create_directories(folder.path + "taken/inside");
    EXPECT_EQ(errorOf(read, folder.path + "none"),
              "The file " + folder.path + "none can't be read: No such file or directory.");
    EXPECT_EQ(errorOf(read, folder.path + "taken"),
              "The file " + folder.path + "taken can't be read: Is a directory.");
    EXPECT_NE(errorOf(write, folder.path + "none/file").find("none/file"), std::string::npos);
    EXPECT_NE(errorOf(write, folder.path + "taken").find("taken"), std::string::npos);
    auto left = std::filesystem::directory_iterator(folder.path);
    EXPECT_EQ(std::distance(begin(left), end(left)), 1);
}

TEST(Files, OnlyTheUserCanOpenTheDataFolder) {
    Folder folder;
    Files::useDataFolder(folder.path + "new/data");
    EXPECT_EQ(Files::dataFolder(), folder.path + "new/data/");
    EXPECT_EQ(rightsOf(Files::dataFolder()), 0700u);
}

TEST(Files, PackagedFilesArriveLaterAndInOrder) {
    std::vector<std::string> errors;
    errorListener = [&](const std::string& line) { errors.push_back(line); };
    const std::string inside = "files_test";
    Files::write(Files::programFolder() + inside, "here");
    auto reader = make<Reader>();
    for (std::string path : {inside, std::string("no_file"), inside})
        loadPackaged(path, {reader, &Reader::loaded}, {reader, &Reader::failed});
    EXPECT_TRUE(reader->results.empty());
    while (Loop::runNext()) {
    }
    std::filesystem::remove(Files::programFolder() + inside);
    errorListener = nullptr;
    EXPECT_EQ(reader->results,
              (std::vector<std::string>{inside + ": here", "no_file failed", inside + ": here"}));
    EXPECT_EQ(errors.size(), 1u);
}
