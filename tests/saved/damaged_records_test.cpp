// A bad disk can damage single records in the server's database. The player loses what was in them, but the
// game must go on with all others.
#include "server/accounts.h"
#include "tests/support/caller.h"
#include "tests/support/project.h"
#include "tests/walkthroughs/player.h"

#include <sqlite3.h>

namespace {

const std::string PLAYERS_FOLDER = inProject("/tests/saved/players-folder");

// Gives each test its own copy of the player's folder, so that the damage never reaches the
// original. `folder` has to be declared before `serverFolder`, whose value is built from its path.
struct DamagedRecords : testing::Test {
    DamagedRecords() { renew(); }
    void renew() {
        // The old copy has to go first: a recursive copy without an option for existing files
        // fails when it meets one.
        std::filesystem::remove_all(folder.path + "player");
        std::filesystem::copy(PLAYERS_FOLDER, folder.path + "player",
                              std::filesystem::copy_options::recursive);
    }
    // Returns the first column of each row, or an empty list for a statement without rows, such as
    // an UPDATE. The column mustn't be NULL, because a std::string is made from it.
    std::vector<std::string> query(const std::string& sql) {
        std::vector<std::string> values;
        sqlite3* database = nullptr;
        sqlite3_open((serverFolder + "/server.db").c_str(), &database);
        auto take = [](void* values, int, char** row, char**) {
            static_cast<std::vector<std::string>*>(values)->push_back(row[0]);
            return 0;
        };
        EXPECT_EQ(sqlite3_exec(database, sql.c_str(), take, &values, nullptr), SQLITE_OK) << sql;
        sqlite3_close(database);
        return values;
    }
    // Cuts off the second half of the text in these records.
    void damage(const std::string& which) {
        // The division is one of whole numbers: of 7 characters the first 3 stay, and of a single
        // one nothing.
        query("UPDATE records SET fields = substr(fields, 1, length(fields) / 2) WHERE " + which);
    }

    Folder folder;
    const std::string serverFolder = folder.path + "player/server";
};

} // namespace

TEST_F(DamagedRecords, AreLeftOutOfEveryAnswer) {
    const struct {
        const char *script, *operation;
    } calls[] = {{"init/StoreDataGrab.php", "Rk7WmPx3bNe9"},
                 {"user/userDataGrab.php", "userDataGrab"},
                 {"user/userProfileGrab.php", "profileGrab"},
                 {"init/userFriendsInit.php", "userFriendRecordsGrab"},
                 {"init/retrieveSleuthInit.php", "grabAccountSleuth"},
                 {"user/userTransactionsInit.php", "getUserTransactions"},
                 {"user/userTransactionItemsInit.php", "getUserTransactionItems"},
                 {"init/CaseDataGrab.php", "Hd4sLq2ZcY"}};
    const struct { const char *userID, *play, *sleuth; } players[] = {{"1", "1", "1"}, {"2", "3", "4"}};
    // The kinds are read once, from the undamaged copy. Each turn then begins with a new copy, so
    // that only one kind is damaged at a time.
    for (const std::string& kind : query("SELECT DISTINCT kind FROM records")) {
        SCOPED_TRACE(kind);
        renew();
        damage("kind = '" + kind + "'");
        testing::internal::CaptureStderr();
        server::StoryServer running({.dataFolder = serverFolder, .storiesFolder = inProject("/stories")});
        Caller caller(running);
        for (const auto& [userID, play, sleuth] : players) {
            server::Database database(serverFolder + "/server.db");
            caller.userID = userID;
            // Opened after the damage, so that the calls don't depend on a stored session that may
            // have been cut.
            caller.accessToken = server::openSession(database, userID);
            for (const auto& [script, operation] : calls) {
                const FormVariables answer = caller.ask(script, {{"systemCall", operation},
                                                                 {"specifiedUserID", userID},
                                                                 {"transactionID", "1"},
                                                                 {"caseInstanceID", play},
                                                                 {"sleuthInstanceID", sleuth}});
                for (const auto& [name, value] : answer)
                    EXPECT_FALSE(name == "message" && value == "700130") << operation << " failed";
            }
        }
        const std::string told = testing::internal::GetCapturedStderr();
        // For these four kinds the report must be absent, and for the others it must be there. The
        // space after the kind keeps a longer kind with the same beginning from matching.
        const bool isRead = kind != "session" && kind != "code" && kind != "email" && kind != "username";
        EXPECT_EQ(told.find("server.db: the record " + kind + " ") != told.npos, isRead) << told;
    }
}

TEST_F(DamagedRecords, DontKeepAPlayFromBeingContinued) {
    // Damages one record for each kind and owner, the one with the smallest key: of the keys 1, 2
    // and 3 only 1. The update doesn't change keys, so the choice stays the same while it runs.
    damage("kind NOT IN ('play', 'savedPlay') AND key = (SELECT min(key) FROM records AS other "
           "WHERE other.kind = records.kind AND other.owner = records.owner)");
    PlayOptions options = Player::optionsFor("the-last-tram", false);
    options.dataFolder = folder.path + "player";
    Player you(options);
    you.continuePlay("the-last-tram");
    you.goTo("Bakery");
}
