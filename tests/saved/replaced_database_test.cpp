#include "server/database.h"
#include "tests/script/scripts.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"

using server::Database;
namespace fs = std::filesystem;

// A program that keeps the player's folders the same on several computers puts another file in the database's
// place. Afterwards, the play must be as it is in that file.
TEST(ReplacedDatabase, ThePlayerIsToldAndTheNewFileIsUnharmed) {
    Play play;
    play.expectError("can't be handled"); // the log reports the refused saves
    play.mustComeBackTheSame = false;
    const auto find = [&](const char* clue) {
        run(Text(" Effects.makeClueKnown(Clue.") + clue + ")");
        play.settle();
    };
    const auto isKnown = [](const char* clue) {
        return run(Text(" return Effects.isClueKnown(Clue.") + clue + ")");
    };
    const std::string file = Files::dataFolder() + "server/server.db", copy = file + ".copy";
    find("Cut_Rope");
    play.restart(false); // the server writes its log into the file when it ends
    fs::copy_file(file, copy);
    play.resume();
    find("Barrow_Tracks");
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>());

    fs::rename(copy, file);
    find("Bell_in_the_Crate");
    play.savePicture("replaced-database");
    EXPECT_NE(wordsOn(play.stage).find("Another program"), std::string::npos);
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>{"Your game isn’t being saved"});
    play.restart();
    EXPECT_EQ(isKnown("Cut_Rope"), "1");
    EXPECT_EQ(isKnown("Barrow_Tracks"), "0");
    find("Bell_in_the_Crate");
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>());
}

TEST(ReplacedDatabase, RefusesEveryChangeButCanBeRead) {
    const Folder folder;
    const std::string file = folder.path + "server.db";
    Database database(file);
    database.save("note", "1", "", {{"text", "old"}});
    fs::remove(file);
    const std::function<void()> changes[] = {
        [&] { database.save("note", "1", "", {}); }, [&] { database.remove("note", "1", ""); },
        [&] { database.removeAll("note", "1"); },    [&] { database.replaceOwner("note", "1", "2"); },
        [&] { database.newNumber("user"); },         [&] { database.idOf("story", "item", "Key"); }};
    for (const auto& change : changes) {
        EXPECT_THROW(change(), server::Replaced);
        server::DatabaseTransaction transaction(database);
        EXPECT_THROW(change(), server::Replaced);
        EXPECT_EQ(database.find("note", "1")->at("text"), "old");
    }
    EXPECT_FALSE(fs::exists(file + "-wal")) << "the next database would take over the old changes";
}
