#include "core/local_storage.h"

#include "core/base_server.h"
#include "platform/storage.h"
#include "tests/platform/folder.h"
#include "tests/support/synced_files.h"

namespace {

// Closes the storage. Its next use opens it again for this server, as if the game had just been started.
void launchWith(const char* server) {
    BaseServer::theFileBase = server;
    LocalStorage::close();
}

} // namespace

TEST(LocalStorage, EachServerHasItsOwnSession) {
    Folder folder;
    launchWith("https://quorvane.example/server/");
    EXPECT_EQ(LocalStorage::getTempID(), "");
    EXPECT_FALSE(LocalStorage::getIsTemp());
    LocalStorage::setTempID("12");
    EXPECT_TRUE(std::filesystem::exists(folder.path + "QVRNDellbrineBetaquorvanev2018082501.store"));

    struct {
        const char *server, *id;
    } cases[] = {
        {"https://quorvane.example/server/", "12"}, // the same server at the next start
        // The file for a server is named after the first eight letters of the server's name. So this server
        // shares a file with the one above.
        {"https://quorvane-test.example/", "12"},
        {"https://quorvan.example/", ""},
        // The game keeps the session in a file. The file's name depends on the eight characters after
        // "https://" in the server's address. This address has only seven, which must not cause an error.
        {"https://quorvan", ""},
    };
    for (auto& c : cases) {
        launchWith(c.server);
        EXPECT_EQ(LocalStorage::getTempID(), c.id) << c.server;
    }
}

TEST(LocalStorage, ClearedValuesStayAwayAfterARestart) {
    Folder folder;
    launchWith("https://quorvane.example/server/");
    LocalStorage::setUsername("Ada");
    LocalStorage::setIsTemp(true);
    LocalStorage::clearAll();
    EXPECT_EQ(LocalStorage::getUsername(), "");
    launchWith("https://quorvane.example/server/");
    EXPECT_EQ(LocalStorage::getUsername(), "");
    EXPECT_FALSE(LocalStorage::getIsTemp());
}

TEST(LocalStorage, APowerFailureLeavesTheOldSessionOrTheNewOne) {
    Folder folder;
    launchWith("https://quorvane.example/server/");
    LocalStorage::setLanguageID("2");
    std::string found;
    // After each write, note what the next start would find if the power failed now.
    const SyncedFiles synced([&](const std::filesystem::path& path) {
        if (!std::filesystem::is_directory(path)) return;
        const Storage file("QVRNDellbrineBetaquorvanev2018082501");
        for (const char* key : {"tempID", "accesstoken", "isTemp", "username", "languageID"})
            found += file.text(key).str() + " ";
        found += "| ";
    });
    LocalStorage::storeGuest("12", "5f1c09", "127.0.0.1");
    LocalStorage::storeAccount("7", "a03b44", "Ada");
    LocalStorage::clearAll();
    EXPECT_EQ(found, "12 5f1c09 true  2 | 7 a03b44 false Ada 2 |     2 | ");
}

TEST(LocalStorage, TheTokenIsHiddenFromOtherUsersAndFromTheLog) {
    Folder folder;
    launchWith("https://quorvane.example/server/");
    LocalStorage::setAccessToken("5f1c09");
    auto file = std::filesystem::directory_iterator(folder.path);
    EXPECT_EQ(file->status().permissions(), std::filesystem::perms(0600));

    std::filesystem::remove_all(folder.path);
    testing::internal::CaptureStderr();
    LocalStorage::setIsTemp(true);
    std::string log = testing::internal::GetCapturedStderr();
    EXPECT_NE(log.find("can't be written"), log.npos);
    EXPECT_EQ(log.find("5f1c09"), log.npos);
    EXPECT_EQ(LocalStorage::getAccessToken(), "5f1c09") << "the token is kept until the program ends";
}
