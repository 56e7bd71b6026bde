#include "case/state/saved_locally.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "tests/script/scripts.h"
#include "tests/support/play.h"
#include "tests/support/synced_files.h"

#include <thread>

TEST(PowerFailure, TheGuestAndThePlayAreAsTheyWere) {
    const Folder device;
    Text token;
    {
        const SyncedFiles synced;
        Play play;
        run(" Effects.makeClueKnown(Clue.Cut_Rope)");
        play.settle();
        token = LocalStorage::getAccessToken();
        synced.copyDataFolder(device.path);
    }
    Play play({.dataFolder = device.path, .begins = false});
    ASSERT_EQ(LocalStorage::getAccessToken(), token) << "the player has come back as another guest";
    play.resume();
    EXPECT_EQ(run(" return Effects.isClueKnown(Clue.Cut_Rope)"), "1");
}

// Before the server begins a chapter, the device must have stored that the chapter's changes are still to
// come.
TEST(PowerFailure, TheDevicesValuesAreSafeAsSoonAsTheyAreWritten) {
    Play play;
    bool isSafe = false;
    const SyncedFiles synced([&, caller = std::this_thread::get_id()](const std::filesystem::path& path) {
        // A sync on another thread may end too late.
        if (std::this_thread::get_id() == caller)
            isSafe = path == std::filesystem::path(Files::dataFolder()).parent_path();
    });
    LocalPlayData::beginning = std::vector<Text>{"2", "changes"};
    LocalPlayData::saveNow();
    EXPECT_TRUE(std::exchange(isSafe, false));
    LocalPlayData::beginning = std::vector<Text>{"2", "card"};
    play.pass(0); // the change is written at the event loop's next turn
    EXPECT_TRUE(isSafe);
}
