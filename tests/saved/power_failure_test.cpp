#include "core/global.h"
#include "core/local_storage.h"
#include "tests/script/scripts.h"
#include "tests/support/play.h"
#include "tests/support/synced_files.h"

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
